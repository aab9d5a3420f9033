import { monthChipKey, monthKey, weekdayShortKey } from '@/core/format/calendarKeys';
import { addDays, weekStart } from '@/core/format/days';
import { iso } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { dateLong, dateShort, dayMonth, when } from '@/core/format/when';

import type { DeliveryCalendar } from '../desk/catalog';
import { dayReason, pickable, reasonText } from './dayReason';

const WEEKS = 4;

/** From today's week to four weeks from that of the first open day, and not past the horizon's. */
export function calendarGrid({ today, earliest, horizon_end: horizon }: DeliveryCalendar): string[][] {
  const end = addDays(weekStart(earliest && earliest > today ? earliest : today), WEEKS * 7 - 1);
  const last = horizon && horizon < end ? horizon : end;
  const weeks: string[][] = [];
  for (let start = weekStart(today); start <= last; start = addDays(start, 7))
    weeks.push(Array.from({ length: 7 }, (_, at) => addDays(start, at)));
  return weeks;
}

const monthNo = (day: string) => Number(day.slice(5, 7));

function titleOf(ctx: ViewContext, first: string, last: string): string {
  const [from, to, year] = [
    ctx.t(monthKey(monthNo(first))),
    ctx.t(monthKey(monthNo(last))),
    iso(ctx, last.slice(0, 4)),
  ];
  return from === to ? `${to} ${year}` : ctx.t('design.month_range_year', { from, to, year });
}

interface CalendarState {
  /** The closed day that was pressed last. */
  readonly tapped: string | null;
  readonly selected: string | null;
  readonly leadDays: number | null;
  /** When the facts were read, if no newer ones can be had. */
  readonly offlineAt: string | null;
}

export function calendarVM(
  ctx: ViewContext,
  calendar: DeliveryCalendar,
  { tapped, selected, leadDays, offlineAt }: CalendarState,
) {
  const { t } = ctx;
  const grid = calendarGrid(calendar);
  const cell = (date: string) => ({
    date,
    reason: dayReason(calendar, date),
    selected: date === selected,
    isToday: date === calendar.today,
    label: String(Number(date.slice(8))),
    spoken: dateLong(ctx, date),
    small: date === calendar.today ? t('design.today_2') : date.endsWith('-01') ? t(monthChipKey(monthNo(date))) : null,
  });
  const closed = tapped && dayReason(calendar, tapped);
  const reason = closed && (closed === 'beyond' ? t('design.reason_beyond') : reasonText(ctx, closed, leadDays));
  return {
    title: titleOf(ctx, grid[0]?.[0] ?? calendar.today, grid.at(-1)?.[6] ?? calendar.today),
    heads: [6, 0, 1, 2, 3, 4, 5].map((weekday) => t(weekdayShortKey(weekday))),
    weeks: grid.map((week) => week.map(cell)),
    legend: [
      { key: 'day_off', label: t('design.day_off') },
      { key: 'team_full', label: t('design.team_full') },
      { key: 'share_used', label: t('design.your_share_used') },
    ] as const,
    hint: t(calendar.earliest ? 'design.grey_days_cant_be_picked_tap' : 'design.calendar_full'),
    why: reason ? t('design.day_reason', { date: dateShort(ctx, tapped), reason }) : null,
    latest: pickable(calendar, selected) ? t('design.latest_delivery_date', { date: dayMonth(ctx, selected) }) : null,
    offline: offlineAt && t('design.offline_days_as_of', { time: when(ctx, offlineAt) }),
  };
}
