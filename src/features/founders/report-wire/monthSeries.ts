/*
 * Reads a series of monthly figures, cutting each date down to its year and month and dropping
 * points that lack either part.
 */
import { numberOf, recordsOf, trimmedOf } from '@/core/feature/parse';

/** A month as 2026-03, and its figure. */
export interface MonthPoint {
  readonly m: string;
  readonly v: number;
}

const MONTH_FIRST = /^\d{4}-\d{2}/;

export const parseMonthSeries = (value: unknown): MonthPoint[] =>
  recordsOf(value, (point) => {
    const [m, v] = [MONTH_FIRST.exec(trimmedOf(point['m']) ?? '')?.[0], numberOf(point['v'])];
    // A figure of 0 stays in the series; null drops the point.
    return m && v !== null ? { m, v } : null;
  });
