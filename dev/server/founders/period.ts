import { addDays, weekdayOf } from '../../../src/core/format/days';
import type { State } from '../area';
import { addMonths, dayNumber, monthNumber, monthOf, type Span, spanOf } from '../company/calendar';
import { refuseFields } from '../http/refuse';
import { dayAt } from '../sampleTime';

export interface Period extends Span {
  readonly rule: string | null;
}

/** Which periods a report takes. */
export interface Periods {
  readonly rules: readonly Rule[];
  readonly custom: boolean;
  /** Without a period in the request. */
  readonly usual: Rule;
}

const monthsBack = (today: string, first: number, last: number): Span => ({
  from: spanOf(addMonths(today, -first)).from,
  to: last === 0 ? today : spanOf(addMonths(today, -last)).to,
});
/** How many months of its quarter have begun before this one. */
const inQuarter = (today: string): number => monthNumber(today) % 3;

const RULES = {
  today: (today: string) => ({ from: today, to: today }),
  last_7_days: (today: string) => ({ from: addDays(today, -6), to: today }),
  this_week: (today: string) => ({ from: addDays(today, -((weekdayOf(today) + 1) % 7)), to: today }),
  this_month: (today: string) => monthsBack(today, 0, 0),
  last_month: (today: string) => monthsBack(today, 1, 1),
  this_quarter: (today: string) => monthsBack(today, inQuarter(today), 0),
  last_quarter: (today: string) => monthsBack(today, inQuarter(today) + 3, inQuarter(today) + 1),
  this_year: (today: string) => ({ from: `${today.slice(0, 4)}-01-01`, to: today }),
  last_90_days: (today: string) => ({ from: addDays(today, -89), to: today }),
  latest: (today: string) => monthsBack(today, 1, 1),
} as const;
export type Rule = keyof typeof RULES;

export const LONG_RULES = ['this_month', 'last_month', 'this_quarter', 'last_quarter', 'this_year'] as const;
export const ALL_RULES = ['today', 'last_7_days', 'this_week', ...LONG_RULES] as const;
/** For what is always as of now. */
export const TODAY: Periods = { rules: [], custom: false, usual: 'today' };

const spanBy = (state: State, rule: Rule): Period => ({ rule, ...RULES[rule](dayAt(state)) });

/** The period that a request names, or the usual one. One that the report does not take is refused. */
export function readPeriod(state: State, params: URLSearchParams, { rules, custom, usual }: Periods): Period {
  const [asked, from, to] = ['period', 'from', 'to'].map((name) => params.get(name));
  if (asked) {
    const rule = [...rules, usual].find((name) => name === asked);
    return rule ? spanBy(state, rule) : refuseFields([{ field: 'period', code: 'invalid' }]);
  }
  if (!from && !to) return spanBy(state, usual);
  if (!custom || !from || !to || from > to) return refuseFields([{ field: 'from', code: 'invalid' }]);
  return { rule: null, from, to };
}

/** As long a time just before: whole months before whole months, else as many days. */
export function spanBefore({ from, to }: Span): Span {
  const isMonths = from.endsWith('-01') && to === spanOf(monthOf(to)).to;
  if (!isMonths) {
    const days = dayNumber(to) - dayNumber(from) + 1;
    return { from: addDays(from, -days), to: addDays(from, -1) };
  }
  const months = monthNumber(to) - monthNumber(from) + 1;
  return { from: spanOf(addMonths(from, -months)).from, to: addDays(from, -1) };
}
