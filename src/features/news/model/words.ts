/*
 * Puts the fields of a post into words: its kind, its dates and times, its author and its
 * audience. The functions hold no state and take language, texts and the present time from the
 * view context. Names and times are isolated before they enter a sentence, so that a name in the
 * other script cannot reorder it. What cannot be told comes back as an empty text or null, and
 * `byline` and `audienceName` build on that to choose their fallbacks.
 */
import { isolate } from '@/core/format/bidi';
import { monthChipKey, monthKey, weekdayKey, weekdayShortKey } from '@/core/format/calendarKeys';
import { baghdadDay, clock, weekdayOf } from '@/core/format/days';
import { type BilingualName, initials, pick } from '@/core/format/names';
import { daysAgo } from '@/core/format/timeLabel';
import type { ViewContext } from '@/core/format/viewContext';

import type { NewsBootstrap, NewsBrand } from '../data/newsBootstrap';
import { type NewsAudience, type NewsKind, type NewsPerson, type NewsPost, TARVO_HR } from '../data/post';

/**
 * `satisfies` demands an icon for each kind yet keeps the literal names as types.
 */
export const KIND_ICON = { announcement: 'mega', meeting: 'cal', reminder: 'clock' } as const satisfies Record<
  NewsKind,
  string
>;

/**
 * The category goes before the kind: an opportunity is labelled as such whatever its kind.
 * Otherwise the kind becomes part of the text key, so a new kind needs a text of its own.
 */
export const kindLabel = ({ t }: ViewContext, { kind, category }: NewsPost): string =>
  t(category === 'opportunity' ? 'news.opportunity' : `news.${kind}`);

/** Isolated; empty when there is none. */
export function name(text: BilingualName | null | undefined, lang: string): string {
  const shown = pick(text, lang);
  // An empty text is returned as it is, so that callers can still test for it with `||` or `!`.
  return shown && isolate(shown);
}

/** English has short forms, which Arabic does without. */
export function dateParams({ t, lang }: ViewContext, day: string, isLong = lang !== 'en') {
  // The day is cut by position and must read YYYY-MM-DD: '2026-03-05' gives month 3 and day 5.
  const [weekday, month] = [weekdayOf(day), Number(day.slice(5, 7))];
  return {
    weekday: t(isLong ? weekdayKey(weekday) : weekdayShortKey(weekday)),
    day: Number(day.slice(8, 10)),
    month: t(isLong ? monthKey(month) : monthChipKey(month)),
  };
}

export const dateShort = (ctx: ViewContext, day: string): string => ctx.t('news.date_short', dateParams(ctx, day));

/**
 * Without a start there is no range, even if an end is given. The range is isolated as a whole, so
 * its two times keep their order.
 */
export const timeRange = ({ t }: ViewContext, start: string | null, end: string | null): string | null =>
  start && isolate(end ? t('news.time_range', { start, end }) : start);

export const personName = (ctx: ViewContext, person: NewsPerson | null | undefined): string =>
  person?.display === TARVO_HR ? ctx.t('news.author.tarvo_hr') : name(person?.name, ctx.lang);

export const personInitials = (ctx: ViewContext, person: NewsPerson): string =>
  person.display === TARVO_HR ? 'HR' : initials(person.name, ctx.lang);

/**
 * The empty name becomes null here, because `byline` falls back to the person's name with `??`,
 * which would keep an empty text.
 */
export const role = (ctx: ViewContext, person: NewsPerson | null): string | null =>
  name(person?.job_title, ctx.lang) || null;

/** Who wrote it, and when. */
export function byline(ctx: ViewContext, person: NewsPerson | null, publishedAt: string | null): string | null {
  const label = role(ctx, person) ?? personName(ctx, person);
  const days = daysAgo(ctx.now, publishedAt);
  // Without a count of days the label stands alone; without a label there is no byline, even if
  // the time is known.
  if (!label || days === null) return label || null;
  const day = baghdadDay(publishedAt);
  const { weekday } = dateParams(ctx, day, true);
  // The long weekday is laid over the one from `dateParams`, so English gets a full weekday beside
  // a short month.
  const values = { ...dateParams(ctx, day), weekday, role: label, time: isolate(clock(publishedAt)) };
  // The day before gets 'yesterday', 2 to 6 days ago the weekday, and 7 or more the date.
  if (days < 2) return ctx.t(days === 1 ? 'news.role_yesterday_time' : 'news.role_today_time', values);
  return ctx.t(days < 7 ? 'news.role_posted_weekday' : 'news.role_posted_date', values);
}

interface AudienceHelp {
  readonly boot?: NewsBootstrap | null;
  readonly author?: NewsPerson | null;
  /** The reader wrote the post. */
  readonly mine?: boolean;
  /** Beside the reader's own brands. */
  readonly brandNames?: readonly NewsBrand[];
}

/**
 * Null means that the audience cannot be named. Teams and brands show one name and count the rest:
 * teams A, B and C give A with a count of 2.
 */
export function audienceName(ctx: ViewContext, audience: NewsAudience | null, help: AudienceHelp = {}): string | null {
  if (!audience) return null;
  const { t } = ctx;
  const { type, ids } = audience;
  if (type === 'company') return t('news.audience_whole_company');
  if (type === 'reporting_tree') {
    // The reader's own post, or one whose author has no name, speaks of 'my team'.
    const author = help.mine ? '' : personName(ctx, help.author);
    return author ? t('news.audience_team_of', { name: author }) : t('news.audience_my_team');
  }
  const [first, ...others] = ids;
  if (!first) return null;
  if (type === 'people') return t('news.people_count', { count: ids.length });
  if (type === 'team') return t('news.audience_teams_more', { count: others.length, audience: isolate(first) });

  const known = [...(help.brandNames ?? []), ...(help.boot?.employee.brands ?? [])];
  // Ids without a known brand drop out, so the first brand that can be named is shown.
  // `brandNames` is searched before the reader's own brands.
  const [brand] = ids.flatMap((id) => known.find((each) => each.id === id) ?? []);
  if (!brand) return null;
  const shown = t('news.audience_brand', { brand: name(brand.name, ctx.lang) });
  // The count is the number of ids less one, whichever brand was found: of x and y with only y
  // known, y is named and 1 is counted.
  return t('news.audience_brands_more', { count: others.length, audience: shown });
}
