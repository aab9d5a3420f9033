/*
 * Handles the months of a report: changing the mode, applying a tap, listing the choices and
 * writing the label. Months are text keys that start with the year and are compared as text, so
 * the code relies on earlier months sorting first. periodChoices and pickPeriod belong together:
 * the values that the one gives out are the ones that the other reads back.
 */
import { iso, monthOf, monthYear } from '@/core/format/figures';
import { currentPeriod, periodParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { quarterOf, yearMonthKey } from '@/features/sales/period';
import { quarterName, yearText } from '@/features/sales/periodLabels';
import type { ChoiceOption } from '@/ui/form/Chips';

import { monthsOffered, type PeriodMode, type ReportConfig } from '../data/reportConfig';

/**
 * Both months are part of the span, and a single month has the same key at both ends.
 */
interface Span {
  readonly from: string;
  readonly to: string;
}

const sooner = (a: string, b: string): string => (a < b ? a : b);

/** The part of a quarter or a year that has begun. */
const spanOf = (year: number, firstMonth: number, lastMonth: number, nowMs: number): Span => ({
  from: yearMonthKey(year, firstMonth),
  to: sooner(yearMonthKey(year, lastMonth), currentPeriod(nowMs)),
});
/**
 * Quarter 2 runs from month 4 to month 6, but seen in May it ends with May. For a quarter that has
 * not begun, the capped end lies before the start, which pickPeriod uses to refuse it.
 */
const quarterSpan = (year: number, q: number, nowMs: number): Span => spanOf(year, 3 * q - 2, 3 * q, nowMs);
const yearSpan = (year: number, nowMs: number): Span => spanOf(year, 1, 12, nowMs);

/** Keeps the last month in the period, whatever its new length. */
export function setMode(config: ReportConfig, mode: PeriodMode, nowMs: number): ReportConfig {
  const { year, month } = periodParts(config.to) ?? { year: 0, month: 1 };
  // A range keeps the months it finds, as spreading null adds nothing. With March to May chosen,
  // the month mode leaves May, and the quarter mode gives April to June once June has begun.
  const spans: Record<PeriodMode, Span | null> = {
    month: { from: config.to, to: config.to },
    quarter: quarterSpan(year, quarterOf(month), nowMs),
    year: yearSpan(year, nowMs),
    range: null,
  };
  return { ...config, mode, ...spans[mode] };
}

/** A tap on a single month stretches it into a range, and a tap on a range begins anew. */
function stretched({ from, to }: Span, month: string): Span {
  if (from !== to) return { from: month, to: month };
  // After March, a tap on January gives January to March. A further tap on May then starts again
  // with May alone.
  return month < from ? { from: month, to } : { from, to: month };
}

/** A choice among `periodChoices`. What has not begun changes nothing. */
export function pickPeriod(config: ReportConfig, value: string, nowMs: number): ReportConfig {
  // Matches a year such as 2026 or a quarter such as 2026-Q2. A month key does not match and
  // leaves `year` undefined, so it falls through to the month case below.
  const [, year, quarter] = /^(\d{4})(?:-Q([1-4]))?$/.exec(value) ?? [];
  if (year) {
    const span = quarter ? quarterSpan(Number(year), Number(quarter), nowMs) : yearSpan(Number(year), nowMs);
    // The start is after the end only when the year or quarter is still to come.
    return span.from > span.to ? config : { ...config, ...span };
  }
  if (!periodParts(value) || value > currentPeriod(nowMs)) return config;
  // Only the range mode uses the months chosen so far. Elsewhere the tapped month replaces both
  // ends.
  return { ...config, ...(config.mode === 'range' ? stretched(config, value) : { from: value, to: value }) };
}

function quarterLabel(ctx: ViewContext, year: number, q: number): string {
  // Names the full quarter, also while it is running: in May the second quarter is still labelled
  // up to June, though the span picked stops at May. Only the end carries the year.
  const [from, to] = [monthOf(ctx, yearMonthKey(year, 3 * q - 2)), monthYear(ctx, yearMonthKey(year, 3 * q))];
  return ctx.t('sales.bi_quarter_range', { quarter: quarterName(ctx, q), from, to });
}

/**
 * The year or quarter that a month falls in. The value has to keep the form that the pattern in
 * pickPeriod accepts.
 */
const unitOf = (mode: 'quarter' | 'year', month: string) => {
  const { year, month: number } = periodParts(month) ?? { year: 0, month: 1 };
  const q = quarterOf(number);
  return { year, q, value: mode === 'year' ? String(year) : `${year}-Q${q}` };
};

/** The newest first. The oldest quarter is whole, also where it begins before the months on offer. */
export function periodChoices(ctx: ViewContext, { mode, from, to }: ReportConfig, nowMs: number): ChoiceOption[] {
  const months = monthsOffered(nowMs);
  if (mode === 'month' || mode === 'range') {
    return months.map((month) => ({
      value: month,
      label: monthYear(ctx, month) ?? month,
      selected: month >= from && month <= to,
    }));
  }
  // Months of the same quarter share a value and fold into one entry. A Map keeps the place where
  // a key was first set, so the order of the months on offer carries over.
  const units = new Map(months.map((month) => unitOf(mode, month)).map((unit) => [unit.value, unit]));
  // The start alone decides which unit is marked, since the end may be cut short by the present
  // month.
  const chosen = unitOf(mode, from).value;
  return [...units.values()].map(({ year, q, value }) => ({
    value,
    label: mode === 'year' ? yearText(ctx, year) : quarterLabel(ctx, year, q),
    selected: value === chosen,
  }));
}

/** "March 2026" or "January – March 2026" */
export function periodLabel(ctx: ViewContext, { from, to }: Span): string | null {
  if (from === to) return monthYear(ctx, from);
  const year = to.slice(0, 4);
  // The start carries its own year only when it differs from that of the end, as in November 2025
  // to February 2026.
  const start = from.startsWith(year) ? monthOf(ctx, from) : monthYear(ctx, from);
  const end = monthOf(ctx, to);
  // If either month has no name there is no label, and configVM shows an empty text instead.
  return start && end && ctx.t('sales.budget_range', { from: start, to: end, year: iso(ctx, year) });
}
