/*
 * Sorts posts into sections by status and time, and flattens them into the heads and rows that a
 * list draws. `postsItems` places each post once with `sectionOf`, then walks `SECTIONS` in order,
 * so that table decides what stands on top. Days are counted in Baghdad, while lateness is
 * measured in milliseconds against the given clock.
 */
import { baghdadDay, dayDiff, weekdayOf } from '@/core/format/days';
import { counted } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';

import { momentOf, type SocialPost } from '../../data/socialPost';

/** The sections, in the order of the list. */
const SECTIONS = [
  ['overdue', 'social.overdue'],
  ['failed', 'news.couldnt_publish'],
  ['today', 'common.today'],
  ['tomorrow', 'social.tomorrow'],
  ['week', 'social.later_this_week'],
  ['later', 'field.later'],
  ['recent', 'social.recently_published'],
  ['cancelled', 'design.status_cancelled'],
] as const;
type Section = (typeof SECTIONS)[number][0];

/**
 * A scheduled post may be up to 15 minutes late before it counts as overdue.
 */
const OVERDUE_AFTER_MS = 15 * 60_000;
const SATURDAY = 6;
/**
 * The sections that hold posts of past days, whose heads therefore say when the look back was
 * shortened.
 */
const LOOKS_BACK = new Set<Section>(['overdue', 'failed', 'recent']);

export type PostsItem =
  | { readonly type: 'section'; readonly key: string; readonly title: string; readonly aside: string | null }
  | {
      readonly type: 'row';
      readonly key: string;
      readonly post: SocialPost;
      readonly first: boolean;
      readonly last: boolean;
    };

/**
 * Gives 0 for a post without a readable time: `Date.parse` yields NaN there, which would spoil the
 * sort.
 */
const timeOf = (post: SocialPost): number => Date.parse(momentOf(post) ?? '') || 0;

/**
 * The order of the checks matters. Published and cancelled posts are settled before time is looked
 * at, and a failed post of today stays under today. On a Tuesday, weekday 2, the week reaches 6 -
 * 2 = 4 days ahead: Saturday is `week` and Sunday is `later`.
 */
export function sectionOf(post: SocialPost, today: string, now: number): Section {
  if (post.status === 'published') return 'recent';
  if (post.status === 'cancelled') return 'cancelled';
  const at = timeOf(post);
  if (!at) return 'later';
  const ahead = dayDiff(today, baghdadDay(at));
  if (ahead < 0) return post.status === 'failed' ? 'failed' : 'overdue';
  if (post.status === 'scheduled' && now - at > OVERDUE_AFTER_MS) return 'overdue';
  if (ahead <= 1) return ahead === 0 ? 'today' : 'tomorrow';
  return ahead <= SATURDAY - weekdayOf(today) ? 'week' : 'later';
}

/**
 * Counts what is being published now or is scheduled from now on. A post that is a few minutes
 * late but not yet overdue is left out.
 */
function goingLive(ctx: ViewContext, posts: readonly SocialPost[]): string | null {
  const { length } = posts.filter(
    (post) => post.status === 'publishing' || (post.status === 'scheduled' && timeOf(post) >= ctx.now),
  );
  return length > 0 ? counted(ctx, 'social.going_live', length) : null;
}

/** `pastSpan` says how far back the list goes, when that is less than usual. */
export function postsItems(ctx: ViewContext, rows: readonly SocialPost[], pastSpan: string | null): PostsItem[] {
  const today = baghdadDay(ctx.now);
  const placed = rows.map((post) => ({ post, at: timeOf(post), section: sectionOf(post, today, ctx.now) }));
  function itemsOf([section, title]: (typeof SECTIONS)[number]): PostsItem[] {
    // Recent posts run newest first, the others oldest first. The direction turns the times alone;
    // equal times fall back to the id, so the order does not depend on how the rows arrived.
    const way = section === 'recent' ? -1 : 1;
    const posts = placed
      .filter((each) => each.section === section)
      .toSorted((a, b) => way * (a.at - b.at) || (a.post.id < b.post.id ? -1 : 1))
      .map(({ post }) => post);
    if (posts.length === 0) return [];
    const aside = section === 'today' ? goingLive(ctx, posts) : LOOKS_BACK.has(section) ? pastSpan : null;
    return [
      { type: 'section', key: `s:${section}`, title: ctx.t(title), aside },
      ...posts.map(
        (post, at) => ({ type: 'row', key: post.id, post, first: at === 0, last: at === posts.length - 1 }) as const,
      ),
    ];
  }
  return SECTIONS.flatMap(itemsOf);
}
