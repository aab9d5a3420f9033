/*
 * Writes a period as query parameters and reads them back. Reading goes through named or listed
 * for the shape, then through validatePeriod for the values, and gives either a period or an error
 * code.
 */
import {
  type BiPeriod,
  firstMonth,
  isFutureMonth,
  monthPeriod,
  periodKeys,
  quarterMonths,
  quarterOf,
  quarterPeriod,
  yearPeriod,
} from '../period';

interface PeriodQuery {
  readonly period?: string | null;
  readonly months?: string | null;
}

export function periodQuery(period: BiPeriod): { readonly period: string } | { readonly months: string } {
  const { kind, year } = period;
  // Months 10, 11 and 12 of 2025 become '2025-Q4'; a free choice of January and March becomes
  // months '2025-01,2025-03'.
  if (kind === 'quarter') return { period: `${year}-Q${quarterOf(firstMonth(period))}` };
  if (kind === 'year') return { period: `${year}-YTD` };
  const keys = periodKeys(period).join(',');
  return kind === 'month' ? { period: keys } : { months: keys };
}

export function validatePeriod(period: BiPeriod, now: number): 'invalid' | 'in_future' | null {
  const { kind, year, months } = period;
  const areMonths = months.every((month) => Number.isInteger(month) && month >= 1 && month <= 12);
  // This must come before the future check, as the smallest or largest of no months is infinite.
  if (!Number.isInteger(year) || months.length === 0 || !areMonths || new Set(months).size < months.length)
    return 'invalid';
  // A quarter or year may reach past today once its first month has begun; chosen months must all
  // have begun.
  if (isFutureMonth(year, kind === 'months' ? Math.max(...months) : Math.min(...months), now)) return 'in_future';
  const isWhole = {
    month: months.length === 1,
    quarter: months.join() === quarterMonths(quarterOf(firstMonth(period))).join(),
    year: months.length === 12,
    months: true,
  }[kind];
  return isWhole ? null : 'invalid';
}

function named(text: string): BiPeriod | null {
  // The pattern lets '2026-13' through; the range check refuses it later.
  const [, year, month, quarter] = /^(\d{4})(?:-(\d{2})|-Q([1-4])|-YTD)?$/.exec(text) ?? [];
  if (!year) return null;
  if (month) return monthPeriod(Number(year), Number(month));
  return quarter ? quarterPeriod(Number(year), Number(quarter)) : yearPeriod(Number(year));
}

function listed(text: string): BiPeriod | null {
  const items = text.split(',').map((item) => named(item.trim()));
  const year = items[0]?.year;
  if (year === undefined || !items.every((item) => item?.kind === 'month' && item.year === year)) return null;
  // Duplicates are kept, so that validatePeriod can refuse them.
  return { kind: 'months', year, months: items.flatMap((item) => item?.months ?? []).toSorted((a, b) => a - b) };
}

export function parsePeriodQuery(
  { period, months }: PeriodQuery,
  now: number,
): BiPeriod | { readonly error: 'invalid' | 'in_future' | 'not_allowed' } {
  if (period && months) return { error: 'not_allowed' };
  const read = period ? named(period) : listed(months ?? '');
  if (!read) return { error: 'invalid' };
  const error = validatePeriod(read, now);
  return error ? { error } : read;
}
