import type { Instant } from '@/core/format/dates';
import { baghdadDay, DAY_MS } from '@/core/format/days';
import { periodParts } from '@/core/format/periods';

/** A calendar day is YYYY-MM-DD and a month YYYY-MM, so both compare as texts. */
export interface DayBounds {
  readonly today: string;
  readonly min: string | null;
  readonly max: string | null;
}

const DAYS_IN_WEEK = 7;
/** Always six, so that the buttons keep their place while the user pages. */
const WEEKS = 6;

const monthOf = (day: string): string => day.slice(0, 7);

/** The day that a date field is bounded by, from the moment that its screen gives. */
export const boundDay = (bound: Instant): string | null => baghdadDay(bound) || null;

/** The weeks of a month, Saturday first, filled up with the days around it. */
export function monthWeeks(month: string): readonly (readonly string[])[] {
  const first = new Date(`${month}-01`);
  const lead = (first.getUTCDay() + 1) % DAYS_IN_WEEK;
  const dayAt = (place: number) => new Date(first.getTime() + (place - lead) * DAY_MS).toISOString().slice(0, 10);
  return Array.from({ length: WEEKS }, (_, week) =>
    Array.from({ length: DAYS_IN_WEEK }, (__, column) => dayAt(week * DAYS_IN_WEEK + column)),
  );
}

const within = (value: string, min: string | null, max: string | null): boolean =>
  (min === null || value >= min) && (max === null || value <= max);

export const canPick = (day: string, { min, max }: DayBounds): boolean => within(day, min, max);

/** Whether a month, or a year when given as YYYY, has a day that can be picked. */
export const hasDays = (period: string, { min, max }: DayBounds): boolean =>
  within(period, min && min.slice(0, period.length), max && max.slice(0, period.length));

/** The month itself, or the nearest one where days can be picked. */
export function nearestMonth(month: string, { min, max }: DayBounds): string {
  if (min !== null && month < monthOf(min)) return monthOf(min);
  return max !== null && month > monthOf(max) ? monthOf(max) : month;
}

/** The month that the grid opens with. */
export function openingMonth(value: string | null | undefined, bounds: DayBounds): string {
  const month = monthOf(value ?? '');
  return nearestMonth(periodParts(month) ? month : monthOf(bounds.today), bounds);
}
