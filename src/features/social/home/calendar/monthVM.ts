import { addDays, baghdadDay, dayDiff, weekdayOf } from '@/core/format/days';
import { counted, num, plus } from '@/core/format/figures';
import { nextPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { dateLong } from '@/core/format/when';
import { joinA11y } from '@/ui/text/joinA11y';

import { momentOf, type SocialPost } from '../../data/socialPost';
import { dayStartUtc } from '../../kit/baghdadTime';
import { statusTone } from '../../kit/statusPill';
import { postsRead } from '../../links';
import { coversDay, type Observance } from './observance';

const MAX_DOTS = 3;
const CALENDAR_LIMIT = 200;

export const monthDays = (month: string): string[] =>
  Array.from({ length: dayDiff(`${month}-01`, `${nextPeriod(month)}-01`) }, (_, at) => addDays(`${month}-01`, at));

export const monthPostsRead = (month: string, cursor: string | null): string =>
  postsRead({
    from: dayStartUtc(`${month}-01`),
    to: dayStartUtc(`${nextPeriod(month)}-01`),
    cursor,
    limit: CALENDAR_LIMIT,
  });

/** By their Baghdad day, each day in the given order. */
export function postsByDay(posts: readonly SocialPost[]): ReadonlyMap<string, readonly SocialPost[]> {
  const days = new Map<string, SocialPost[]>();
  for (const post of posts) {
    const day = baghdadDay(momentOf(post));
    if (!days.get(day)?.push(post)) days.set(day, [post]);
  }
  return days;
}

function cellOf(ctx: ViewContext, day: string, posts: readonly SocialPost[], observances: readonly Observance[]) {
  const more = posts.length > MAX_DOTS ? plus(ctx, posts.length - MAX_DOTS) : null;
  return {
    day,
    label: num(ctx, Number(day.slice(8))),
    today: day === baghdadDay(ctx.now),
    dots: posts.slice(0, MAX_DOTS).map(({ id, status }) => ({ id, tone: statusTone(status) })),
    more,
    observance: observances.some((each) => coversDay(each, day)),
    a11y: joinA11y(dateLong(ctx, day), posts.length > 0 && counted(ctx, 'events.posts_count', posts.length), more),
  };
}
export type MonthCell = ReturnType<typeof cellOf>;

/** Weeks of seven from Sunday on, with null before the first day and after the last. */
export function monthVM(
  ctx: ViewContext,
  month: string,
  byDay: ReturnType<typeof postsByDay>,
  observances: readonly Observance[],
) {
  const cells = monthDays(month).map((day) => cellOf(ctx, day, byDay.get(day) ?? [], observances));
  const lead = weekdayOf(`${month}-01`);
  return Array.from({ length: Math.ceil((lead + cells.length) / 7) }, (_, week) =>
    Array.from({ length: 7 }, (_day, at): MonthCell | null => cells[week * 7 + at - lead] ?? null),
  );
}
