/*
 * Defines what a reporting period is and does its calendar arithmetic. Periods are plain values
 * made by monthPeriod, quarterPeriod and yearPeriod; the current month comes from the time passed
 * in, read in Baghdad, so no function looks at the clock itself. Moving between segments goes
 * through the last month that has begun, and the target checks at the end decide whether a
 * percentage may be shown.
 */
import { baghdadParts, twoDigits } from '@/core/format/dates';
import { targetsApply } from '@/core/format/periods';

export const SEGS = ['month', 'quarter', 'year'] as const;
export type Seg = (typeof SEGS)[number];

/** Months of one year, ascending. A year holds all twelve, and means the year so far. */
export interface BiPeriod {
  /**
   * The months alone do not settle the kind: January to March may be a quarter or a free choice,
   * and samePeriod tells the two apart.
   */
  readonly kind: Seg | 'months';
  readonly year: number;
  readonly months: readonly number[];
}

export interface YearMonth {
  readonly year: number;
  readonly month: number;
}

export const ALL_MONTHS: readonly number[] = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12];

export function baghdadMonth(now: number): YearMonth {
  // A time that cannot be read gives NaN for both parts. Comparisons with NaN are false, so
  // isFutureMonth then calls no month future.
  const { year = Number.NaN, month = Number.NaN } = baghdadParts(now) ?? {};
  return { year, month };
}

export function isFutureMonth(year: number, month: number, now: number): boolean {
  const current = baghdadMonth(now);
  return year > current.year || (year === current.year && month > current.month);
}

/**
 * Quarters count from 1: August gives floor(7 / 3) + 1 = 3, and quarterMonths(3) gives back 7, 8
 * and 9.
 */
export const quarterOf = (month: number): number => Math.floor((month - 1) / 3) + 1;
export const quarterMonths = (q: number): number[] => [3 * q - 2, 3 * q - 1, 3 * q];
export const monthPeriod = (year: number, month: number): BiPeriod => ({ kind: 'month', year, months: [month] });
export const quarterPeriod = (year: number, q: number): BiPeriod => ({
  kind: 'quarter',
  year,
  months: quarterMonths(q),
});
export const yearPeriod = (year: number): BiPeriod => ({ kind: 'year', year, months: ALL_MONTHS });

/**
 * Both ends rely on ascending months; an empty list falls back to January.
 */
export const firstMonth = ({ months }: BiPeriod): number => months[0] ?? 1;
export const lastMonth = ({ months }: BiPeriod): number => months.at(-1) ?? 1;
export const yearMonthKey = (year: number, month: number): string => `${year}-${twoDigits(month)}`;
export const periodKeys = ({ year, months }: Omit<BiPeriod, 'kind'>): string[] =>
  months.map((month) => yearMonthKey(year, month));

export const samePeriod = (a: BiPeriod, b: BiPeriod): boolean =>
  a.kind === b.kind && a.year === b.year && a.months.join() === b.months.join();

export function defaultPeriod(now: number): BiPeriod {
  const { year, month } = baghdadMonth(now);
  return monthPeriod(year, month);
}

/** The months of the period that have begun. */
export const actualMonths = ({ year, months }: Omit<BiPeriod, 'kind'>, now: number): number[] =>
  months.filter((month) => !isFutureMonth(year, month, now));

/** The month or the quarter before; of other periods the same months a year earlier. */
export function previousPeriod(period: BiPeriod): BiPeriod {
  const { kind, year } = period;
  if (kind === 'year' || kind === 'months') return { ...period, year: year - 1 };
  const first = firstMonth(period);
  // Stepping back one month from the start lands in the period before: the first quarter of 2025
  // starts in January, so it goes to December 2024 and from there to the fourth quarter.
  const [inYear, month] = first === 1 ? [year - 1, 12] : [year, first - 1];
  return kind === 'month' ? monthPeriod(inYear, month) : quarterPeriod(inYear, quarterOf(month));
}

function anchorMonth(period: BiPeriod, now: number): YearMonth {
  // A period that lies wholly ahead has no begun month, so the current month stands in.
  const month = actualMonths(period, now).at(-1);
  return month ? { year: period.year, month } : baghdadMonth(now);
}

export const segOf = ({ kind }: BiPeriod): Seg | null => (kind === 'months' ? null : kind);

/** The month, quarter or year around the period's last month that has begun. */
export function fromSeg(seg: Seg, period: BiPeriod, now: number): BiPeriod {
  const { year, month } = anchorMonth(period, now);
  if (seg === 'month') return monthPeriod(year, month);
  return seg === 'quarter' ? quarterPeriod(year, quarterOf(month)) : yearPeriod(year);
}

interface TargetFacts {
  readonly source?: string | null;
  readonly partial?: boolean | null;
  readonly months_in_range?: number | null;
  readonly months_with_target?: number | null;
}

export const monthAchievementShown = (ym: string, targetSource: string | null | undefined): boolean =>
  targetsApply(ym) && targetSource !== 'rep_targets';

/** A percentage is only shown against a target that covers the whole period. */
export function achievementShown(period: BiPeriod, target?: TargetFacts | null): boolean {
  // The earliest month answers for the whole period: if targets do not apply to it, no percentage
  // is shown even if they do later on.
  const [earliest] = periodKeys(period);
  if (!earliest || !monthAchievementShown(earliest, target?.source) || target?.partial) return false;
  // An unknown count passes as full cover. A known one must reach months_in_range or, without
  // that, the length of the period: 2 of a quarter's 3 months is too few.
  const covered = target?.months_with_target ?? null;
  return covered === null || covered >= (target?.months_in_range ?? period.months.length);
}
