import type { TextKey } from '@/core/lang/i18n';

import { monthChipKey, monthKey, weekdayChipKey, weekdayKey } from './calendarKeys';
import { baghdadParts } from './dates';
import { baghdadDay, clock, isRealDate, isWholeMonth, weekdayOf } from './days';
import { iso } from './figures';
import { dayParts } from './periods';
import { tx, type ViewContext } from './viewContext';

// Days and moments in words, in Baghdad. Each is null for a text that is no day or moment.

type MaybeText = string | null | undefined;

const SHORT = { weekday: weekdayChipKey, month: monthChipKey };
const LONG = { weekday: weekdayKey, month: monthKey };

/** Of a text that begins with a day. */
function dayInWords(ctx: ViewContext, key: TextKey, text: MaybeText, names: typeof LONG, time?: string): string | null {
  const day = text?.slice(0, 10) ?? '';
  const parts = dayParts(day);
  if (!parts || !isRealDate(day)) return null;
  const [weekday, month] = [ctx.t(names.weekday(weekdayOf(day))), ctx.t(names.month(parts.month))];
  return ctx.t(key, { weekday, day: iso(ctx, String(parts.day)), month, time });
}

/** "Thu 5 Mar" */
export const dateShort = (ctx: ViewContext, day: MaybeText) => dayInWords(ctx, 'design.date_short', day, SHORT);
/** "Thursday 5 March" */
export const dateLong = (ctx: ViewContext, day: MaybeText) => dayInWords(ctx, 'design.date_long', day, LONG);
/** "5 March" */
export const dayMonth = (ctx: ViewContext, day: MaybeText) => dayInWords(ctx, 'design.day_month', day, LONG);
/** "5 Mar" */
export const dayMonthShort = (ctx: ViewContext, day: MaybeText) => dayInWords(ctx, 'design.day_month', day, SHORT);

function moment(ctx: ViewContext, instant: MaybeText, todayKey: TextKey): string | null {
  const [day, time] = [baghdadDay(instant), iso(ctx, clock(instant))];
  return day === baghdadDay(ctx.now)
    ? ctx.t(todayKey, { time })
    : dayInWords(ctx, 'design.date_time', day, SHORT, time);
}

/** "Today 14:05" or "Thu 5 Mar, 14:05" */
export const when = (ctx: ViewContext, instant: MaybeText) => moment(ctx, instant, 'design.today_at');
/** "Updated today 14:05", else as `when` */
export const updatedAt = (ctx: ViewContext, instant: MaybeText) => moment(ctx, instant, 'design.updated_today_at');

/** "Thu 5 March, 14:05" */
export function dateTime(ctx: ViewContext, instant: MaybeText): string | null {
  const parts = baghdadParts(instant);
  if (!parts) return null;
  return tx(ctx, 'services.date_weekday_day_month_time', {
    weekday: tx(ctx, weekdayChipKey(parts.weekday)),
    day: parts.day,
    month: tx(ctx, monthKey(parts.month)),
    time: clock(instant),
  });
}

/** "5–9 Mar" or "30 Mar – 2 Apr"; a whole month is its name alone, unless `wholeMonth` is false. */
export function dayRange(ctx: ViewContext, fromDay: MaybeText, toDay: MaybeText, wholeMonth = true): string | null {
  const [from, to] = [dayParts(fromDay), dayParts(toDay)];
  if (!from || !to || !fromDay || !toDay || !isRealDate(fromDay) || !isRealDate(toDay)) return null;
  if (wholeMonth && isWholeMonth(fromDay, toDay)) return ctx.t(monthChipKey(from.month));
  const part = (days: string | number, month: number) =>
    ctx.t('sales.day_range', { days: iso(ctx, String(days)), month: ctx.t(monthChipKey(month)) });
  const isOneMonth = from.year === to.year && from.month === to.month;
  if (!isOneMonth) return `${part(from.day, from.month)} – ${part(to.day, to.month)}`;
  return part(from.day === to.day ? from.day : `${from.day}–${to.day}`, from.month);
}

/** Whole minutes; 0 for a time in the future. */
export function minutesSince(instant: MaybeText, now: number): number | null {
  const at = Date.parse(instant ?? '');
  return Number.isNaN(at) ? null : Math.max(0, Math.floor((now - at) / 60_000));
}

const HOUR = 60;
const DAY = 24 * HOUR;

/** The largest unit of which there is at least one. */
export function agoUnit(minutes: number): { unit: 'minutes' | 'hours' | 'days'; count: number } {
  if (minutes < HOUR) return { unit: 'minutes', count: minutes };
  if (minutes < DAY) return { unit: 'hours', count: Math.floor(minutes / HOUR) };
  return { unit: 'days', count: Math.floor(minutes / DAY) };
}

/** "5 minutes ago", "2 days ago" */
export function agoText(ctx: ViewContext, instant: MaybeText, now = ctx.now): string | null {
  const minutes = minutesSince(instant, now);
  if (minutes === null) return null;
  const { unit, count } = agoUnit(minutes);
  return ctx.t(`card.ago_${unit}`, { count });
}
