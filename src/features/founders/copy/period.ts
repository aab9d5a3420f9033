import { oneOf, recordOf, trimmedOf } from '@/core/feature/parse';
import { addDays, isRealDate } from '@/core/format/days';
import { dayParts } from '@/core/format/periods';

import { ymd } from '../data/readers';
import { type FoundersCopy, msg, text } from './copy';
import { daySpan, monthSpan } from './dates';

const PERIOD_RULES = [
  'today',
  'last_7_days',
  'this_week',
  'this_month',
  'last_month',
  'this_quarter',
  'last_quarter',
  'this_year',
  'latest',
] as const;
/** A span that the server works out; it answers with the days that it took. */
export type PeriodRule = (typeof PERIOD_RULES)[number];

/** What a report is asked for. Without one it takes its own default. */
export type FoundersPeriod = { readonly rule: PeriodRule } | { readonly from: string; readonly to: string };

/** A period or the server's echo of one: any of it may be missing. */
interface SomePeriod {
  readonly rule?: string | null;
  readonly from?: string | null;
  readonly to?: string | null;
}

const isPeriodRule = (value: unknown): value is PeriodRule => oneOf(value, PERIOD_RULES) !== null;

export function parsePeriod(value: unknown): FoundersPeriod | null {
  if (isPeriodRule(value)) return { rule: value };
  const { rule, from, to } = recordOf(value);
  if (isPeriodRule(rule)) return { rule };
  const [first, last] = [ymd(from), ymd(to)];
  return first && last && first <= last ? { from: first, to: last } : null;
}

/** As parameters of a request and of a route. */
export const periodParams = (period: FoundersPeriod | null): Readonly<Record<string, string>> => {
  if (!period) return {};
  return 'rule' in period ? { period: period.rule } : { from: period.from, to: period.to };
};

export type RouteParams = Readonly<Record<string, string | string[] | undefined>>;

/** A parameter that is there several times counts by its first. */
export const paramOf = (value: unknown): string | null => trimmedOf(Array.isArray(value) ? value[0] : value);

export function periodFromParams(params: RouteParams): FoundersPeriod | null {
  const rule = paramOf(params['period']);
  if (rule) return isPeriodRule(rule) ? { rule } : null;
  return parsePeriod({ from: paramOf(params['from']), to: paramOf(params['to']) });
}

export const samePeriod = (a: FoundersPeriod | null, b: FoundersPeriod | null): boolean =>
  JSON.stringify(a) === JSON.stringify(b);

export const periodRuleCopy = (rule: PeriodRule): FoundersCopy => msg(`period_${rule}`);

export const quarterOf = (month: number) => Math.ceil(month / 3) as 1 | 2 | 3 | 4;

const quarterCopy = (year: number, month: number): FoundersCopy =>
  msg(`quarter_${quarterOf(month)}`, { year: String(year) });

const MONTH_RULES = new Set<unknown>(['this_month', 'last_month']);
const QUARTER_RULES = new Set<unknown>(['this_quarter', 'last_quarter']);

/** What a period covers: "February 2026", "Q1 2026", "5 – 20 Jan 2026", or its rule where no days are known. */
export function periodCopy(period: SomePeriod | null, lang: string): FoundersCopy | null {
  if (!period) return null;
  const { rule, from, to } = period;
  // the server's days are only cut to their form, and there is no fifth quarter
  const start = isRealDate(from) ? dayParts(from) : null;
  if (from && start) {
    if (MONTH_RULES.has(rule)) return text(monthSpan(lang, from, from));
    if (QUARTER_RULES.has(rule)) return quarterCopy(start.year, start.month);
    if (rule === 'this_year') return text(String(start.year));
    if (to && isRealDate(to)) {
      const inMonths = rule === 'latest' || isWholeMonths(from, to);
      return text((inMonths ? monthSpan : daySpan)(lang, from, to));
    }
  }
  return isPeriodRule(rule) ? periodRuleCopy(rule) : null;
}

/** From the first of a month to the last of one. */
export const isWholeMonths = (from: string, to: string): boolean =>
  from.endsWith('-01') && addDays(to, 1).endsWith('-01');
