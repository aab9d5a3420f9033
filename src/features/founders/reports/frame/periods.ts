import { isolateRuns } from '@/core/format/bidi';
import { monthName } from '@/core/format/dates';
import { addDays, dayDiff, weekdayOf } from '@/core/format/days';
import { dayParts, shiftPeriod } from '@/core/format/periods';

import { type FoundersCopy, msg, text } from '../../copy/copy';
import { daySpan, monthSpan } from '../../copy/dates';
import { type FoundersPeriod, isWholeMonths, type PeriodRule, periodRuleCopy, quarterOf } from '../../copy/period';
import type { ReportKey } from '../../report-wire/reportKeys';

// Which periods each report takes, and their days. Days and months are texts, and today is always given.

export interface DayRange {
  readonly from: string;
  readonly to: string;
}

export interface PeriodSupport {
  /** Where a range fits several rules, the first of them names it. */
  readonly rules: readonly PeriodRule[];
  /** Any two days. */
  readonly custom: boolean;
  /** Of the rules, those that come first in the period sheet. */
  readonly quick: readonly PeriodRule[];
  /** The period before can stand beside it. */
  readonly compare: boolean;
}

const LONG: readonly PeriodRule[] = ['this_month', 'last_month', 'this_quarter', 'last_quarter', 'this_year'];
const ALL: readonly PeriodRule[] = ['today', 'last_7_days', 'this_week', ...LONG];
const SALES: PeriodSupport = { rules: ALL, custom: true, quick: LONG, compare: true };
const TARGETS = LONG.slice(0, 4);
const FIELD: PeriodSupport = {
  rules: ALL,
  custom: true,
  quick: ['this_week', 'last_7_days', 'this_month', 'last_month', 'this_quarter'],
  compare: true,
};

/** A report that is not here has no choice of period. */
export const PERIOD_SUPPORT: Readonly<Partial<Record<ReportKey, PeriodSupport>>> = {
  sales: SALES,
  pharmacies: SALES,
  vendaro_top: { ...SALES, rules: LONG },
  targets: { rules: TARGETS, custom: false, quick: TARGETS, compare: false },
  field: FIELD,
  flagged: { ...FIELD, compare: false },
};

/** The first day, and with it the first month, that can be asked for. */
export const CUSTOM_MIN = '2025-01-01';
const CUSTOM_MAX_DAYS = 731;
const EARLY_MONTH_DAYS = 7;

const monthOfDay = (day: string): string => day.slice(0, 7);
const firstOf = (month: string): string => `${month}-01`;
const lastOf = (month: string): string => addDays(firstOf(shiftPeriod(month, 1)), -1);
const earlier = (a: string, b: string): string => (a < b ? a : b);

/** The days of a rule; null for "latest", which only the server knows. */
export function ruleRange(rule: string, today: string): DayRange | null {
  const month = monthOfDay(today);
  const number = dayParts(today)?.month ?? 1;
  const quarter = shiftPeriod(month, 3 * (quarterOf(number) - 1) + 1 - number);
  const upToToday = (from: string): DayRange => ({ from, to: today });
  switch (rule) {
    case 'today':
      return upToToday(today);
    case 'last_7_days':
      return upToToday(addDays(today, -6));
    case 'this_week': // begins on Saturday
      return upToToday(addDays(today, -((weekdayOf(today) + 1) % 7)));
    case 'this_month':
      return upToToday(firstOf(month));
    case 'last_month':
      return { from: firstOf(shiftPeriod(month, -1)), to: lastOf(shiftPeriod(month, -1)) };
    case 'this_quarter':
      return upToToday(firstOf(quarter));
    case 'last_quarter':
      return { from: firstOf(shiftPeriod(quarter, -3)), to: lastOf(shiftPeriod(quarter, -1)) };
    case 'this_year':
      return upToToday(`${today.slice(0, 4)}-01-01`);
    default:
      return null;
  }
}

export type RangeProblem = 'backwards' | 'too_early' | 'too_long';
export type RangeCheck = ({ readonly ok: true } & DayRange) | { readonly ok: false; readonly problem: RangeProblem };

/** A range ends today at the latest. */
export function checkRange(from: string, wanted: string, today: string): RangeCheck {
  const to = earlier(wanted, today);
  if (from > to) return { ok: false, problem: 'backwards' };
  if (from < CUSTOM_MIN) return { ok: false, problem: 'too_early' };
  if (dayDiff(from, to) > CUSTOM_MAX_DAYS) return { ok: false, problem: 'too_long' };
  return { ok: true, from, to };
}

function ruleOfRange({ from, to }: DayRange, rules: readonly PeriodRule[], today: string): FoundersPeriod | null {
  const rule = rules.find((name) => {
    const range = ruleRange(name, today);
    return range?.from === from && range.to === to;
  });
  return rule ? { rule } : null;
}

/** A period that was chosen elsewhere, as this report can show it; null when it cannot. */
export function resolveFor(key: ReportKey, period: FoundersPeriod, today: string): FoundersPeriod | null {
  const support = PERIOD_SUPPORT[key];
  if (!support) return null;
  const { rules, custom } = support;
  const isRule = 'rule' in period;
  if (isRule && rules.includes(period.rule)) return period;
  if (!custom) return isRule ? null : ruleOfRange(period, rules, today);
  const days = isRule ? ruleRange(period.rule, today) : period;
  const range = days && checkRange(days.from, days.to, today);
  if (!range?.ok) return null;
  const { from, to } = range;
  return (isRule ? null : ruleOfRange(range, rules, today)) ?? { from, to };
}

export interface MonthCell extends DayRange {
  readonly ym: string;
  readonly label: string;
  readonly year: number;
}

/** The last months, newest first; the current one goes up to today. */
export function monthGrid(today: string, lang: string, count = 12): MonthCell[] {
  return Array.from({ length: count }, (_, back) => shiftPeriod(monthOfDay(today), -back))
    .filter((ym) => firstOf(ym) >= CUSTOM_MIN)
    .map((ym) => ({
      ym,
      from: firstOf(ym),
      to: earlier(lastOf(ym), today),
      label: monthName(Number(ym.slice(5)), lang, 'short'),
      year: Number(ym.slice(0, 4)),
    }));
}

/** The one month that a period is, whole or up to today. */
export function monthOf(period: FoundersPeriod | null, today: string): string | null {
  if (!period) return null;
  const isMonth = !('rule' in period) || period.rule === 'this_month' || period.rule === 'last_month';
  const range = 'rule' in period ? ruleRange(period.rule, today) : period;
  if (!range || !isMonth) return null;
  const month = monthOfDay(range.from);
  const isWhole = range.to === lastOf(month) || (range.to === today && monthOfDay(today) === month);
  return range.from === firstOf(month) && isWhole ? month : null;
}

/** A period in as few words as a chip has room for. */
export function periodChipCopy(period: FoundersPeriod | null, lang: string, today: string): FoundersCopy | null {
  if (!period) return null;
  if ('rule' in period) return periodRuleCopy(period.rule);
  const { from, to } = period;
  const month = monthOf(period, today);
  if (month) return month === monthOfDay(today) ? msg('period_this_month') : text(monthSpan(lang, from, from));
  return text((isWholeMonths(from, to) ? monthSpan : daySpan)(lang, from, to));
}

/** What a change compares with, when the server names no more than its days. */
export const vsRangeCopy = (from: string, to: string, lang: string): FoundersCopy =>
  msg('vs_range', { range: (isWholeMonths(from, to) ? monthSpan : daySpan)(lang, from, to) });

export interface EarlyMonth {
  readonly days: number;
  /** Its first day. */
  readonly month: string;
}

/** In its first days a month says little yet. Null for any other period. */
export function earlyMonth(period: FoundersPeriod | null, today: string): EarlyMonth | null {
  if (!period) return null;
  const [month, days] = [firstOf(monthOfDay(today)), Number(today.slice(8))];
  const isThisMonth = 'rule' in period ? period.rule === 'this_month' : period.from === month && period.to >= today;
  return isThisMonth && days <= EARLY_MONTH_DAYS ? { days, month } : null;
}

export const earlyMonthCopy = ({ days, month }: EarlyMonth, lang: string): FoundersCopy =>
  msg(
    'early_month',
    { count: String(days), month: isolateRuns(monthName(Number(month.slice(5, 7)), lang), lang) },
    days,
  );
