/*
 * Builds the list of an author's own posts, split into a current and a past tab. myPostsVM puts
 * unsent posts from the outbox first, then the author's posts, each passed through withLocal so
 * that a waiting change is known before the post is sorted and placed. queuedRow and publishedRow
 * both produce a MyPostRow, where a null target, edit, cancel or readers means that the row does
 * not offer it. receiptIds stands apart and picks the posts whose read counts are requested.
 */
import { isLive } from '@/core/feature/writePorts';
import { isolate } from '@/core/format/bidi';
import { baghdadDay, clock } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import type { PillRecord } from '@/ui/status/Pill';

import { type Receipts, RECEIPTS_MAX_IDS } from '../../data/authorReads';
import { type LocalNewsRow, postFromPayload, wentOutUncorrected, withLocal } from '../../data/localPosts';
import { mayCancel, mayPost, mayUpdate, type NewsBootstrap, type NewsBrand, newsLinks } from '../../data/newsBootstrap';
import { instantOf, isAhead, type NewsPost, startsAtMs } from '../../data/post';
import { editPostPath, postPath } from '../../links';
import { kindPill, statusPill } from '../../model/detailVM';
import { audienceName, dateShort, name } from '../../model/words';

export type Segment = 'current' | 'past';

export interface CancelTarget {
  readonly id: string;
  /** As the author saw it. */
  readonly version: number;
  readonly title: string;
  readonly audienceSize: number | null;
}

export interface ReadersRef {
  readonly id: string;
  readonly title: string;
  readonly label: string;
  readonly a11y: string;
}

export interface MyPostRow {
  readonly key: string;
  readonly kind: PillRecord;
  readonly status: PillRecord;
  readonly title: string;
  readonly meta: string | null;
  readonly target: string | null;
  readonly edit: string | null;
  readonly cancel: CancelTarget | null;
  readonly readers: ReadersRef | null;
}

interface Input {
  readonly posts: readonly NewsPost[];
  readonly local: readonly LocalNewsRow[];
  readonly boot: NewsBootstrap;
  readonly receipts: Receipts;
  readonly brandNames: readonly NewsBrand[];
  readonly segment: Segment;
  readonly online: boolean;
}

export function isCurrent(post: NewsPost, now: number): boolean {
  // Archived is tested first, so an archived post is past whatever its time. After that an
  // announcement goes by its status and the other kinds by isAhead.
  if (post.status === 'archived') return false;
  return post.kind === 'announcement' ? post.status === 'published' : isAhead(post, now);
}

/** Whose read counts are worth asking for. */
export function receiptIds(posts: readonly NewsPost[], now: number): readonly string[] {
  // Current posts move to the front so that the cut at RECEIPTS_MAX_IDS drops past ones first. The
  // sort is stable, so the given order holds within each group.
  return posts
    .filter((post) => post.is_author && post.status !== 'archived')
    .toSorted((a, b) => Number(isCurrent(b, now)) - Number(isCurrent(a, now)))
    .slice(0, RECEIPTS_MAX_IDS)
    .map(({ id }) => id);
}

const waiting = ({ t }: ViewContext, { isUnsure }: LocalNewsRow): PillRecord => ({
  label: t(isUnsure ? 'sync.status_unsure' : 'common.waiting_to_send'),
  tone: 'amber',
  icon: 'clock',
});

const headOf = (ctx: ViewContext, { kind, title }: NewsPost) => ({
  kind: kindPill(kind, ctx.t(`news.${kind}`)),
  title: name(title, ctx.lang),
});

/**
 * Returns a list so that the caller's flatMap drops rows that are not new posts or whose body
 * makes no post.
 */
function queuedRow(ctx: ViewContext, row: LocalNewsRow, { boot, brandNames }: Input): MyPostRow[] {
  const { t } = ctx;
  const post = row.type === 'news.create' && postFromPayload(row.rowId, row.body, boot);
  if (!post) return [];
  const [isWaiting, isOut] = [isLive(row.status), wentOutUncorrected(row)];
  const audience = audienceName(ctx, post.audience, { boot, mine: true, brandNames });
  const isLate = !isWaiting && row.fields.some(({ code }) => code === 'in_past');
  // Having gone out wins over a passed time, and either reason replaces the audience line in meta.
  const reason = isOut ? t('news.went_out_uncorrected') : isLate ? t('news.queued_time_passed') : null;
  const refused: PillRecord = {
    label: t(isOut ? 'news.not_corrected' : 'news.couldnt_publish'),
    tone: 'red',
    icon: 'cross',
  };
  // The 'local:' prefix keeps the key apart from post ids in the same list. Editing is closed
  // while the row is in flight, since its content may already have reached the server, and after
  // it went out.
  return [
    {
      ...headOf(ctx, post),
      key: `local:${row.rowId}`,
      status: isWaiting ? waiting(ctx, row) : refused,
      meta:
        reason ?? (audience && t(row.isUnsure ? 'news.to_audience' : 'news.to_audience_not_published', { audience })),
      target: null,
      edit: row.status === 'inflight' || isOut ? null : newsLinks(boot).editLocal(row.rowId),
      cancel: null,
      readers: null,
    },
  ];
}

/**
 * Takes the first line that fits and falls back to shorter ones as values are missing. The
 * cancelled text is tried first, so that no other line hides it. With a date but no read count,
 * only date and time remain.
 */
function postMeta(ctx: ViewContext, post: NewsPost, audience: string | null, readBy: string | null): string | null {
  const { t } = ctx;
  const start = startsAtMs(post);
  // A meeting's own date and start are used as stored; without a meeting, both are derived from
  // the instant in start.
  const date = start === null ? null : dateShort(ctx, post.meeting?.date ?? baghdadDay(start));
  const time = start === null ? null : isolate(post.meeting?.start_time ?? clock(start));
  const values = { date, time, audience, read_by: readBy };
  if (post.status === 'cancelled' && date) return t('news.date_stays_visible_cancelled', values);
  if (post.kind === 'announcement')
    return audience ? t(readBy ? 'news.meta_audience_read' : 'news.to_audience', values) : readBy;
  if (!date) return readBy;
  if (!readBy) return joined(date, time);
  return t(
    audience && post.kind === 'meeting' ? 'news.meta_date_time_audience_read' : 'news.meta_date_time_read',
    values,
  );
}

function publishedRow(ctx: ViewContext, { post, pending }: ReturnType<typeof withLocal>, input: Input): MyPostRow {
  const { boot, brandNames, receipts } = input;
  const { id, version } = post;
  const head = headOf(ctx, post);
  const { title } = head;
  const receipt = receipts.get(id);
  const readBy = receipt ? ctx.t('news.read_by_of', { count: receipt.read_count, total: receipt.audience_size }) : null;
  // Whoever may open the list of readers gets the count on that link, and meta then leaves it out
  // so that it does not appear twice.
  const readers =
    !pending && mayPost(boot) && readBy
      ? { id, title, label: readBy, a11y: ctx.t('news.see_who_read_a11y', { read_by: readBy }) }
      : null;
  // While a change is pending, edit, cancel and readers are all off, so no further change starts
  // from a version that may be outdated.
  const isCancellable = !pending && post.kind === 'meeting' && isAhead(post, ctx.now) && mayCancel(boot, post);
  return {
    ...head,
    key: id,
    status: pending ? waiting(ctx, pending) : statusPill(ctx, post.status),
    meta: postMeta(
      ctx,
      post,
      audienceName(ctx, post.audience, { boot, mine: true, brandNames }),
      readers ? null : readBy,
    ),
    target: postPath(id),
    edit: !pending && mayUpdate(boot, post) ? editPostPath(id) : null,
    cancel: isCancellable ? { id, version, title, audienceSize: receipt?.audience_size ?? null } : null,
    readers,
  };
}

/**
 * Cancelled posts sort last, as true minus false is 1. Only a tie of 0 goes on to the publishing
 * time, newest first, where a missing time counts as 0 and so falls to the end of its group.
 */
const inOrder = (a: NewsPost, b: NewsPost): number =>
  Number(a.status === 'cancelled') - Number(b.status === 'cancelled') ||
  (instantOf(b.published_at) ?? 0) - (instantOf(a.published_at) ?? 0);

export function myPostsVM(ctx: ViewContext, input: Input) {
  const { t } = ctx;
  const { posts, local, segment } = input;
  // Both lists are built whichever tab is open, because each tab shows its count. Unsent posts go
  // under current even when their time has passed.
  const lists = { current: local.flatMap((row) => queuedRow(ctx, row, input)), past: [] as MyPostRow[] };
  const own = posts.filter((post) => post.is_author).map((post) => withLocal(post, local));
  for (const each of own.toSorted((a, b) => inOrder(a.post, b.post)))
    lists[isCurrent(each.post, ctx.now) ? 'current' : 'past'].push(publishedRow(ctx, each, input));

  const hasAny = lists.current.length + lists.past.length > 0;
  const segments = (['current', 'past'] as const).map((value) => {
    const [label, count] = [t(`news.${value}`), lists[value].length];
    return { value, label, count, selected: value === segment, a11y: t('news.tab_posts_a11y', { count, label }) };
  });
  return {
    segments: hasAny ? segments : null,
    rows: lists[segment],
    /** In place of the rows when there are none. */
    empty: {
      title: t(hasAny && segment === 'past' ? 'news.no_past_posts' : 'news.no_posts_yet'),
      body: hasAny ? null : t('news.no_posts_body'),
    },
    foot: hasAny ? t('news.posts_are_never_deleted_hr_can') : null,
    offline: !input.online && input.receipts.size > 0 ? t('news.offline_read_counts') : null,
  };
}

/**
 * Without a receipt audienceSize is null, and the text then gets a count of 0.
 */
export const cancelSheetVM = ({ t }: ViewContext, { title, audienceSize }: CancelTarget) => ({
  title: t('news.cancel_title_q', { title }),
  body: t('news.cancel_meeting_body', { count: audienceSize ?? 0 }),
  confirm: t('news.cancel_the_meeting'),
  cancel: t('news.keep_it'),
});
