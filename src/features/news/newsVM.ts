/*
 * Builds the short list of company news from posts and, if asked for, company events. `newsVM`
 * drops the posts that are not to be shown, turns each source into lines of one shape, and then
 * leaves out lines without a title. Posts come first and events after them, each in the order
 * given, as nothing is sorted here. Links are passed in as functions, so this code knows no paths.
 */
import { isolate } from '@/core/format/bidi';
import { baghdadDay, clock, weekdayChip, weekdayOf } from '@/core/format/days';
import { type BilingualName, pick, run } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import { tx, type ViewContext } from '@/core/format/viewContext';

/** As little of a post as its line needs. */
export interface TodayPost {
  readonly id: string;
  readonly kind: string;
  readonly status: string | null;
  readonly title: BilingualName | null;
  readonly author: { readonly display: string | null; readonly name: BilingualName | null } | null;
  readonly meeting: { readonly date: string; readonly start_time: string | null; readonly place: string | null } | null;
}

export interface CompanyEvent extends Pick<TodayPost, 'id' | 'status' | 'title'> {
  readonly starts_at: string | null;
  readonly place: BilingualName | null;
}

export interface NewsLine {
  /**
   * Unique over posts and events together.
   */
  readonly key: string;
  /** The leaf of a calendar, for what has a day. */
  readonly chip: { readonly weekday: string; readonly day: number } | null;
  readonly title: string;
  readonly meta: string | null;
  readonly cancelled: boolean;
  /**
   * Null when the link function has no place to lead to.
   */
  readonly target: string | null;
}

export interface NewsVM {
  readonly header: string;
  readonly all: string | null;
  /**
   * Goes with `all`: the label is null whenever this is null or empty.
   */
  readonly allTarget: string | null;
  readonly rows: readonly NewsLine[];
}

interface Inputs {
  readonly news: readonly TodayPost[];
  readonly events: readonly CompanyEvent[];
  readonly showEvents: boolean;
  readonly links: { post(id: string): string | null; event(id: string): string | null; readonly all: string | null };
}

/**
 * A day that `dayParts` cannot split gives no chip, and the weekday is then not worked out either.
 */
const chipOf = ({ t }: ViewContext, day: string): NewsLine['chip'] => {
  const parts = dayParts(day);
  return parts && { weekday: weekdayChip(t, weekdayOf(day)), day: parts.day };
};

/**
 * Time and place together go through a text that orders them; one alone is shown bare. The place
 * must come in ready for display, as only the time is isolated here.
 */
function whenAndWhere({ t }: ViewContext, time: string | null, place: string | null): string | null {
  const clockTime = time && isolate(time);
  return clockTime && place ? t('today.time_place', { time: clockTime, place }) : (clockTime ?? place);
}

/**
 * The HR sender gets its translated label, whatever name the author carries. An empty name becomes
 * null, so the line has no meta.
 */
function authorOf(ctx: ViewContext, author: TodayPost['author']): string | null {
  if (author?.display === 'tarvo_hr') return tx(ctx, 'news.author.tarvo_hr');
  return run(author?.name, ctx.lang) || null;
}

function postLine(ctx: ViewContext, { post: link }: Inputs['links'], post: TodayPost): NewsLine {
  const { id, kind, status, title, author } = post;
  const cancelled = status === 'cancelled';
  // Only a post of kind 'meeting' is treated as one; another kind that carries a meeting still
  // shows its author and gets no chip.
  const meeting = kind === 'meeting' ? post.meeting : null;
  // The empty object lets both fields be read as undefined when there is no meeting.
  const { start_time: start, place } = meeting ?? {};
  // The time is cut to hours and minutes, '10:00:00' becoming '10:00'. All of this gives way to
  // the word for cancelled when the post was called off.
  const told = meeting
    ? whenAndWhere(ctx, start?.slice(0, 5) ?? null, place ? isolate(place) : null)
    : authorOf(ctx, author);
  return {
    key: id,
    chip: meeting && chipOf(ctx, meeting.date),
    title: pick(title, ctx.lang),
    meta: cancelled ? ctx.t('news.cancelled') : told,
    cancelled,
    target: link(id),
  };
}

/**
 * The prefix keeps an event apart from a post with the same id. Unlike a cancelled post, a
 * cancelled event keeps its time and place as meta, and only the flag tells of it.
 */
const eventLine = (ctx: ViewContext, links: Inputs['links'], event: CompanyEvent): NewsLine => ({
  key: `event:${event.id}`,
  chip: chipOf(ctx, baghdadDay(event.starts_at)),
  title: pick(event.title, ctx.lang),
  meta: whenAndWhere(ctx, clock(event.starts_at) || null, run(event.place, ctx.lang) || null),
  cancelled: event.status === 'cancelled',
  target: links.event(event.id),
});

/** A meeting that was called off still has to be told; an announcement that was taken back does not. */
const isShown = ({ kind, status }: TodayPost) =>
  status !== 'archived' && (status !== 'cancelled' || kind !== 'announcement');

/** What the company tells its people; null when there is nothing. */
export function newsVM(ctx: ViewContext, { news, events, showEvents, links }: Inputs): NewsVM | null {
  // Titles are checked after the lines are built, as only then is the text for the current
  // language known.
  const rows = [
    ...news.filter(isShown).map((post) => postLine(ctx, links, post)),
    ...(showEvents ? events.map((event) => eventLine(ctx, links, event)) : []),
  ].filter(({ title }) => title);
  // Null rather than an empty list, so the caller can leave out the whole section, header
  // included.
  if (rows.length === 0) return null;
  return {
    header: ctx.t('common.company_news'),
    all: links.all ? ctx.t('common.all') : null,
    allTarget: links.all,
    rows,
  };
}
