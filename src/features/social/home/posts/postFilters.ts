import { addDays, weekdayOf } from '@/core/format/days';
import { nextPeriod } from '@/core/format/periods';

import { type Load, type Pages, readPages } from '../../data/readPages';
import { COUNTED_STATUSES } from '../../data/socialPost';
import { dayStartUtc } from '../../kit/baghdadTime';
import { type PostsQuery, postsRead } from '../../links';

export const PERIOD_KEY = {
  all: 'common.all',
  today: 'common.today',
  week: 'social.this_week',
  month: 'social.this_month',
} as const;
export type Period = keyof typeof PERIOD_KEY;

export interface PostFilters {
  readonly brandId: string | null;
  readonly platform: string | null;
  readonly statuses: readonly string[];
  readonly period: Period;
}
export const NO_FILTERS: PostFilters = { brandId: null, platform: null, statuses: [], period: 'all' };

export const filtersOn = ({ brandId, platform, statuses, period }: PostFilters): number =>
  [brandId, platform, statuses.length, period !== 'all'].filter(Boolean).length;

/** Its first day, and the day after its last. "all" looks forward only: the past has a read of its own. */
function periodRange(period: Period, today: string): [string, string | null] {
  if (period === 'all') return [today, null];
  if (period === 'today') return [today, addDays(today, 1)];
  const [sunday, month] = [addDays(today, -weekdayOf(today)), today.slice(0, 7)];
  return period === 'week' ? [sunday, addDays(sunday, 7)] : [`${month}-01`, `${nextPeriod(month)}-01`];
}

export function postsQuery({ brandId, platform, statuses, period }: PostFilters, q: string, today: string): PostsQuery {
  const [from, to] = periodRange(period, today);
  return {
    statuses: statuses.length > 0 ? statuses : COUNTED_STATUSES,
    brandId,
    platform,
    from: dayStartUtc(from),
    to: to && dayStartUtc(to),
    q,
  };
}

const PAST = { longDays: 30, shortDays: 7, pages: 3, limit: 100 };
export type Past = Pages & { readonly days: number };

/** The posts before today. Pages begin with the oldest, so a window that is cut loses the newest: a shorter one follows. */
export async function readPast(load: Load, query: PostsQuery, today: string): Promise<Past> {
  async function window(days: number): Promise<Past> {
    const span = { from: dayStartUtc(addDays(today, -days)), to: dayStartUtc(today), limit: PAST.limit };
    return { ...(await readPages(load, (cursor) => postsRead({ ...query, ...span, cursor }), PAST.pages)), days };
  }
  const long = await window(PAST.longDays);
  return long.truncated ? window(PAST.shortDays) : long;
}

/** Whether the list tells less of the past than it usually does. */
export const isShortened = (past: Past | null): past is Past => past !== null && past.days < PAST.longDays;
