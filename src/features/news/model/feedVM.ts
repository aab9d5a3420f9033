/*
 * Turns the posts into the cells of the company feed. `visiblePosts` drops what the employee
 * should not see and lays local changes over the rest, `feedGroups` sorts the result under three
 * headings, and `companyCells` writes as many rows as the limit allows. The steps have to run in
 * that order, because grouping and sorting go by the kinds and times of the posts they are given.
 * The current time is passed in and not read here.
 */
import { isolate } from '@/core/format/bidi';
import { baghdadDay, clock, weekdayChip, weekdayOf } from '@/core/format/days';
import { timeLabel } from '@/core/format/timeLabel';
import type { ViewContext } from '@/core/format/viewContext';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import type { DateChipData } from '@/ui/form/DateChip';
import { joinA11y } from '@/ui/text/joinA11y';

import { type LocalNewsRow, locallyRead, withLocal } from '../data/localPosts';
import type { NewsBootstrap } from '../data/newsBootstrap';
import { instantOf, isAhead, type NewsPost, startsAtMs } from '../data/post';
import { postPath } from '../links';
import { audienceName, dateParams, KIND_ICON, kindLabel, name, personName, role } from './words';

export interface FeedRowData {
  /**
   * The post's id, also used in the key of its cell.
   */
  readonly id: string;
  /** Of a meeting; anything else has a tile. */
  readonly chip: DateChipData | null;
  readonly tile: (typeof KIND_ICON)[NewsPost['kind']];
  readonly title: string;
  readonly meta: string | null;
  readonly time: string | null;
  readonly unread: boolean;
  readonly cancelled: boolean;
  readonly target: string;
  readonly a11y: string;
}

export type FeedCell =
  | { readonly kind: 'group'; readonly key: string; readonly label: string; readonly tone?: undefined }
  | {
      readonly kind: 'news';
      readonly key: string;
      readonly row: FeedRowData;
      /**
       * Both are true for a group's only row. `last` means the last one shown, which under a limit
       * need not be the last of the group.
       */
      readonly first: boolean;
      readonly last: boolean;
    }
  | { readonly kind: 'note'; readonly key: string; readonly text: string };

/** The day of a meeting, as a chip. */
export function dateChip(ctx: ViewContext, post: NewsPost): DateChipData | null {
  // A meeting without a date of its own takes the Baghdad day of its start. Other kinds give false
  // here and so no chip.
  const date = post.kind === 'meeting' && (post.meeting?.date ?? baghdadDay(startsAtMs(post)));
  if (!date) return null;
  const stone = post.status === 'cancelled';
  return { ...dateParams(ctx, date, true), weekday: weekdayChip(ctx.t, weekdayOf(date)), stone };
}

function meetingMeta({ t }: ViewContext, { status, meeting }: NewsPost): string | null {
  if (status === 'cancelled') return t('news.meeting_cancelled');
  const time = meeting?.start_time ? isolate(meeting.start_time) : null;
  // The place wins over the link; a meeting with only a link reads as online.
  const place = meeting?.place ? isolate(meeting.place) : meeting?.link ? t('news.online') : null;
  // With just one of the two, that one stands alone; with neither the result is null.
  return time && place ? t('news.meeting_time_place', { time, place }) : (time ?? place);
}

function rowMeta(ctx: ViewContext, post: NewsPost, boot: NewsBootstrap): string | null {
  if (post.kind === 'meeting') return meetingMeta(ctx, post);
  if (post.kind === 'reminder') {
    const start = startsAtMs(post);
    // A due time that cannot be read leaves the bare word, as there is no date to put into the
    // sentence.
    if (start === null) return ctx.t('news.reminder');
    return ctx.t('news.reminder_by_date_time', { ...dateParams(ctx, baghdadDay(start)), time: isolate(clock(start)) });
  }
  const { author, is_author: mine } = post;
  const words = {
    name: personName(ctx, author),
    role: role(ctx, author),
    audience: audienceName(ctx, post.audience, { boot, author, mine }),
  };
  // The full sentence needs all three parts. If the role or the audience is missing the name
  // stands alone, and an empty name becomes null.
  return words.name && words.role && words.audience ? ctx.t('news.name_role_to_audience', words) : words.name || null;
}

function feedRow(ctx: ViewContext, post: NewsPost, boot: NewsBootstrap, read: ReadonlySet<string>): FeedRowData {
  const { id } = post;
  const [title, meta, time] = [name(post.title, ctx.lang), rowMeta(ctx, post, boot), timeLabel(ctx, post.published_at)];
  const chip = dateChip(ctx, post);
  // Authors never see their own posts as unread. `read` holds the marks that are still in the
  // outbox, so a row changes before the server has confirmed the mark.
  const unread = !post.is_author && post.read_at === null && !read.has(id);
  const said = ctx.t('news.row_a11y', { kind: kindLabel(ctx, post), title, meta: meta ?? '', time: time ?? '' });
  return {
    id,
    chip,
    tile: KIND_ICON[post.kind],
    title,
    meta,
    time,
    unread,
    cancelled: post.status === 'cancelled',
    target: postPath(id),
    a11y: joinA11y(unread && ctx.t('news.unread'), chip && `${chip.weekday} ${chip.day}`, said),
  };
}

/** An announcement that was taken back is left to its author. */
export const hiddenWithdrawn = ({ kind, status, is_author: isAuthor }: NewsPost): boolean =>
  kind === 'announcement' && status === 'cancelled' && !isAuthor;

/**
 * Archived posts go by their synced status, before the local changes are laid over. The check for
 * withdrawn ones comes after, so it judges the post as the feed would show it.
 */
export const visiblePosts = (posts: readonly NewsPost[], local: readonly LocalNewsRow[]): readonly NewsPost[] =>
  posts
    .filter(({ status }) => status !== 'archived')
    .map((post) => withLocal(post, local).post)
    .filter((post) => !hiddenWithdrawn(post));

/** Each time is read once, not at every comparison. */
const sortedBy = (posts: readonly NewsPost[], timeOf: (post: NewsPost) => number | null, sign: 1 | -1) =>
  posts
    .map((post) => ({ post, at: timeOf(post) ?? 0 }))
    .toSorted((a, b) => sign * (a.at - b.at))
    .map(({ post }) => post);

/** The visible posts under their headings, in the order of the feed. */
export function feedGroups(visible: readonly NewsPost[], now: number) {
  // A meeting or reminder without a readable time is not ahead and lands in `past`. `sortedBy`
  // counts its time as 0, so it comes after the recent ones there.
  const [ahead, told, past]: [NewsPost[], NewsPost[], NewsPost[]] = [[], [], []];
  for (const post of visible) (post.kind === 'announcement' ? told : isAhead(post, now) ? ahead : past).push(post);
  return [
    { group: 'coming_up', label: 'news.coming_up', posts: sortedBy(ahead, startsAtMs, 1) },
    {
      group: 'announcements',
      label: 'news.announcements',
      posts: sortedBy(told, (p) => instantOf(p.published_at), -1),
    },
    { group: 'earlier', label: 'inbox.earlier', posts: sortedBy(past, startsAtMs, -1) },
  ] as const;
}

interface Input {
  readonly groups: ReturnType<typeof feedGroups>;
  readonly outbox: readonly OutboxRow[];
  readonly boot: NewsBootstrap;
  /** How many rows to write. */
  readonly limit: number;
}

export function companyCells(ctx: ViewContext, { groups, outbox, boot, limit }: Input): readonly FeedCell[] {
  // Read from the outbox once for all the rows.
  const read = locallyRead(outbox);
  const cells: FeedCell[] = [];
  let room = limit;
  for (const { group, label, posts } of groups) {
    const shown = posts.slice(0, Math.max(0, room));
    // Takes off the whole group, not just the rows shown, so that a negative `room` tells that
    // something was cut. With a limit of 10 and groups of 4, 8 and 3, the rows shown are 4, 6 and
    // 0, and `room` goes to 6, -2 and -5.
    room -= posts.length;
    // A group with no rows to show gets no heading either.
    if (shown.length > 0) cells.push({ kind: 'group', key: `news-g:${group}`, label: ctx.t(label) });
    for (const [at, post] of shown.entries()) {
      const row = feedRow(ctx, post, boot, read);
      cells.push({ kind: 'news', key: `news:${post.id}`, row, first: at === 0, last: at === shown.length - 1 });
    }
  }
  // The closing note appears only below a complete feed. A `room` of exactly 0 means that
  // everything fitted, so the note is still added.
  if (cells.length === 0 || room < 0) return cells;
  return [...cells, { kind: 'note', key: 'news-note', text: ctx.t('news.you_only_get_news_addressed_to') }];
}
