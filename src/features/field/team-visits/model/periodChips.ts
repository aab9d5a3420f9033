import { baghdadDay, weekStart } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';

import { visitsWindow, type VisitsWindow } from '../dateWindow';

export const PERIOD_CHIPS = ['today', 'week', 'month', 'last_month'] as const;
export type PeriodChip = (typeof PERIOD_CHIPS)[number];

const LABELS = {
  today: 'field.mt_period_today',
  week: 'field.mt_period_week',
  month: 'field.this_month',
  last_month: 'field.last_month',
} as const;

export const periodChips = (ctx: ViewContext, current: PeriodChip) =>
  PERIOD_CHIPS.map((key) => ({ key, label: ctx.t(LABELS[key]), selected: key === current }));

/** The days of a chip, in the form that the company's filters have too. */
export function chipWindow(chip: PeriodChip, now: number): VisitsWindow {
  if (chip === 'month' || chip === 'last_month') return visitsWindow({ kind: chip }, now);
  const today = baghdadDay(now);
  return {
    from: chip === 'week' ? weekStart(today) : today,
    to: today,
    period: null,
    targetShown: false,
    current: false,
  };
}

export const inWindow = (day: string | null, { from, to }: VisitsWindow): boolean =>
  day !== null && from <= day && day <= to;
