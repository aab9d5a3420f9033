import { isolate } from '@/core/format/bidi';
import { addDays, dayDiff, isRealDate, monthName, weekdayName, weekdayOf, weekStart } from '@/core/format/days';
import { counted, iso } from '@/core/format/figures';
import { joined, joinNames } from '@/core/format/joined';
import { dayParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { dateShort } from '@/core/format/when';

import type { ReportPeriod } from '../data/dayPaths';

const PRESETS = ['today', 'yesterday', 'week', 'month', 'custom'] as const;
export type PeriodPreset = (typeof PRESETS)[number];

const LONGEST_DAYS = 31;
/** How far back the two ends of a range can be picked. */
const REACH_DAYS = 183;

export function presetPeriod(preset: PeriodPreset, today: string): ReportPeriod | null {
  if (preset === 'custom') return null;
  const from = { today, yesterday: addDays(today, -1), week: weekStart(today), month: `${today.slice(0, 8)}01` }[
    preset
  ];
  return { from, to: preset === 'yesterday' ? from : today };
}

/** In order, not after today, and cut at its start where it is too long. */
export function clampPeriod(given: { from?: string | null; to?: string | null }, today: string): ReportPeriod {
  const one = given.from && isRealDate(given.from) ? given.from : today;
  const other = given.to && isRealDate(given.to) ? given.to : one;
  const [first, last] = one > other ? [other, one] : [one, other];
  const to = last > today ? today : last;
  const earliest = addDays(to, 1 - LONGEST_DAYS);
  return { from: first > to ? to : first < earliest ? earliest : first, to };
}

/** "Thursday, 5 March 2026"; the text itself where it is no day. */
export function dayLabel(ctx: ViewContext, day: string): string {
  const parts = isRealDate(day) && dayParts(day);
  if (!parts) return day;
  const date = `${iso(ctx, String(parts.day))} ${monthName(ctx.t, parts.month)} ${iso(ctx, String(parts.year))}`;
  return joinNames([weekdayName(ctx.t, weekdayOf(day)), date], ctx.lang);
}

export const periodLabel = (ctx: ViewContext, { from, to }: ReportPeriod): string =>
  `${dayLabel(ctx, from)} – ${dayLabel(ctx, to)} · ${counted(ctx, 'field.mt_n1_days', dayDiff(from, to) + 1)}`;

/** Between its two arrows a day has no room for its long names. */
const shortLabel = (ctx: ViewContext, day: string, today: string): string =>
  joined(
    day === today && ctx.t('field.daily_today'),
    dateShort(ctx, day),
    !day.startsWith(today.slice(0, 4)) && day.slice(0, 4),
  ) ?? day;

const noonOf = (day: string): string => `${day}T12:00:00Z`;

export function periodBarVM(ctx: ViewContext, period: ReportPeriod, today: string, picking: boolean) {
  const { from, to } = period;
  const isThis = (days: ReportPeriod | null) => days?.from === from && days.to === to;
  const equal = PRESETS.find((preset) => isThis(presetPeriod(preset, today)));
  // a day that was stepped to has no chip, and keeps its arrows
  const selected = picking ? 'custom' : (equal ?? (from === to ? null : 'custom'));
  return {
    from,
    to,
    custom: selected === 'custom',
    label: isolate(from === to ? shortLabel(ctx, to, today) : periodLabel(ctx, period)),
    chips: PRESETS.map((key) => ({ key, label: ctx.t(`field.mt_period_${key}`), selected: key === selected })),
    /** Of a single day, its neighbours. */
    day: from === to ? { prev: addDays(to, -1), next: to < today ? addDays(to, 1) : null } : null,
    min: noonOf(addDays(today, -REACH_DAYS)),
    max: noonOf(today),
  };
}

export type PeriodBarView = ReturnType<typeof periodBarVM>;
