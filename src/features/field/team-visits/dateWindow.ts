/*
 * Decides which days a list is read for. A pick is either a named month, resolved against `now`,
 * or two days set by hand, which `windowProblem` judges and `editCustom` keeps in step while they
 * are edited. Days are `YYYY-MM-DD` strings and are compared as text, which gives the order of the
 * calendar only in that form. Today means the day in Baghdad.
 */
import { addDays, baghdadDay, isRealDate, isWholeMonth } from '@/core/format/days';
import { currentPeriod, nextPeriod, previousPeriod, shiftPeriod } from '@/core/format/periods';

const MOST_MONTHS = 6;

export interface Days {
  readonly from: string;
  readonly to: string;
}

export type DatePick = { readonly kind: 'month' | 'last_month' } | ({ readonly kind: 'custom' } & Days);

export interface VisitsWindow extends Days {
  /** Null for days picked by hand. */
  readonly period: string | null;
  /** It is one whole month, so targets apply. */
  readonly targetShown: boolean;
  readonly current: boolean;
}

const monthOf = (day: string): string => day.slice(0, 7);
const earlier = (a: string, b: string): string => (a < b ? a : b);
const later = (a: string, b: string): string => (a > b ? a : b);

/**
 * The last day is found as the day before the next month's first, so February 2026 ends on the
 * 28th with no table of lengths.
 */
const monthWindow = (period: string): Days => ({
  from: `${period}-01`,
  to: addDays(`${nextPeriod(period)}-01`, -1),
});

/** Months are counted as they are touched: 31 January to 1 July is seven. */
const maxTo = (from: string): string => monthWindow(shiftPeriod(monthOf(from), MOST_MONTHS - 1)).to;
/**
 * The mirror of `maxTo`: an end anywhere in July 2026 allows a start from 1 February.
 */
const minFrom = (to: string): string => `${shiftPeriod(monthOf(to), 1 - MOST_MONTHS)}-01`;

/**
 * Gives the first problem found, or null; no days at all is no problem. Both dates must be proven
 * real before they are compared as text. The end may lie in the future, within the six months.
 */
export function windowProblem({ from, to }: Partial<Days>, now: number): { field: 'from' | 'to'; code: string } | null {
  if (!from && !to) return null;
  if (!from || !to) return { field: from ? 'to' : 'from', code: 'required' };
  if (!isRealDate(from)) return { field: 'from', code: 'invalid' };
  if (!isRealDate(to)) return { field: 'to', code: 'invalid' };
  if (from > to) return { field: 'from', code: 'invalid' };
  if (from > baghdadDay(now)) return { field: 'from', code: 'in_future' };
  return to > maxTo(from) ? { field: 'to', code: 'range_too_long' } : null;
}

/** The picked end stays, and the other one gives way. */
export function editCustom({ from, to }: Days, end: 'from' | 'to', day: string, now: number): DatePick {
  // A day that does not exist leaves the window as it was.
  if (!isRealDate(day)) return { kind: 'custom', from, to };
  const past = earlier(day, baghdadDay(now));
  // A start is held to today at the latest. The end is first raised to the start if it lies before
  // it, then cut to the sixth month.
  if (end === 'from') return { kind: 'custom', from: past, to: earlier(later(to, past), maxTo(past)) };
  return { kind: 'custom', from: later(day < from ? past : from, minFrom(day)), to: day };
}

/**
 * A bad custom window turns into null, which each list reads as its own default.
 */
const usable = (pick: DatePick | null, now: number): DatePick | null =>
  pick?.kind === 'custom' && windowProblem(pick, now) ? null : pick;

export function visitsWindow(wanted: DatePick | null, now: number): VisitsWindow {
  const [pick, month] = [usable(wanted, now), currentPeriod(now)];
  if (pick?.kind === 'custom') {
    // Days set by hand that happen to cover one whole month count as that month, so 1 to 30 June
    // shows targets as well.
    const targetShown = isWholeMonth(pick.from, pick.to);
    return {
      from: pick.from,
      to: pick.to,
      period: null,
      targetShown,
      current: targetShown && monthOf(pick.from) === month,
    };
  }
  const period = pick?.kind === 'last_month' ? previousPeriod(month) : month;
  return { ...monthWindow(period), period, targetShown: true, current: period === month };
}

const lastSixMonths = (now: number): Days => ({ from: minFrom(baghdadDay(now)), to: baghdadDay(now) });

/**
 * No usable pick means six months up to today, where visits would fall back to the current month.
 */
export const opportunitiesWindow = (pick: DatePick | null, now: number): Days =>
  usable(pick, now) ? visitsWindow(pick, now) : lastSixMonths(now);
