/*
 * Lays a month out as full weeks for a calendar grid. calendarRows lists the real days, pads both
 * ends with blank cells and cuts the result into rows of seven, while calendarHeader names the
 * columns from the same weekday order.
 */
import { twoDigits } from '@/core/format/dates';
import { baghdadDay, isRealDate, weekdayOf, weekdayShort } from '@/core/format/days';
import { formatNumber } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

export interface CalendarCell {
  readonly key: string;
  readonly day: string;
  readonly kind: 'blank' | 'normal' | 'novisit' | 'off' | 'future' | 'today';
}

const WEEK = 7;
const FRIDAY = 5;
/** Weeks begin on Saturday. */
const WEEKDAYS = [6, 0, 1, 2, 3, 4, FRIDAY];

const blank = (key: string): CalendarCell => ({ key, day: '', kind: 'blank' });

export const calendarHeader = (ctx: ViewContext): readonly string[] =>
  WEEKDAYS.map((weekday) => weekdayShort(ctx.t, weekday));

/** A month by weeks, with the days on which nobody was visited. */
export function calendarRows(
  ctx: ViewContext,
  month: string,
  noVisits: readonly string[],
  { final }: { readonly final: boolean },
): readonly (readonly CalendarCell[])[] {
  const today = baghdadDay(ctx.now);
  // The order decides: a day without visits wins over Friday, and Friday over today or the future.
  // Days are 'YYYY-MM-DD' texts, so comparing them as strings compares the dates.
  function kindOf(day: string): CalendarCell['kind'] {
    if (noVisits.includes(day)) return 'novisit';
    if (weekdayOf(day) === FRIDAY) return 'off';
    if (final) return 'normal';
    if (day === today) return 'today';
    return day > today ? 'future' : 'normal';
  }
  const days = Array.from({ length: 31 }, (_, at) => `${month}-${twoDigits(at + 1)}`).filter(isRealDate);
  // The first day's place in WEEKDAYS is the number of blanks before it. May 2026 begins on a
  // Friday, place 6, so b0 to b5 come first.
  const cells = [
    ...WEEKDAYS.slice(0, WEEKDAYS.indexOf(weekdayOf(`${month}-01`))).map((_, at) => blank(`b${at}`)),
    ...days.map((day, at): CalendarCell => ({ key: day, day: formatNumber(at + 1, ctx.lang), kind: kindOf(day) })),
  ];
  // Fills up the last week, so the division below has no remainder: 6 blanks and 31 days make 37
  // cells, and e37 to e41 bring them to 42.
  while (cells.length % WEEK > 0) cells.push(blank(`e${cells.length}`));
  return Array.from({ length: cells.length / WEEK }, (_, week) => cells.slice(WEEK * week, WEEK * (week + 1)));
}
