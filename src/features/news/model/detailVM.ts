/*
 * Works out all that the screen of one post shows, as plain data with its texts already
 * translated. `detailVM` settles the start, whether it has passed and whether the post is
 * published, and passes these to small helpers that each make one block. A block that does not
 * apply is null or an empty list, so the screen needs no rules of its own. Texts that come from
 * people or hold digits are isolated, to keep their direction inside Arabic or English sentences.
 */
import { isolate, isolateNumber } from '@/core/format/bidi';
import { baghdadDay, clock, dayDiff } from '@/core/format/days';
import { pick } from '@/core/format/names';
import { chatLink } from '@/core/format/phoneLinks';
import { daysAgo } from '@/core/format/timeLabel';
import type { ViewContext } from '@/core/format/viewContext';
import { personPhoto } from '@/ui/people/photoSources';
import type { PillRecord } from '@/ui/status/Pill';

import type { NewsBootstrap } from '../data/newsBootstrap';
import { type NewsPost, startsAtMs } from '../data/post';
import { attachmentPath } from '../links';
import { dateChip } from './feedVM';
import { linkText, linkUrl } from './meetingLink';
import {
  audienceName,
  byline,
  dateParams,
  KIND_ICON,
  kindLabel,
  name,
  personInitials,
  personName,
  timeRange,
} from './words';

export interface InfoRow {
  readonly icon: 'clock' | 'pin' | 'link';
  readonly label: string;
  readonly value: string;
  /**
   * Null on a cancelled meeting: the link can still be read but no longer opened.
   */
  readonly url?: string | null;
  readonly a11y?: string;
}

const KIND_TONE = { announcement: 'stone', meeting: 'blue', reminder: 'amber' } as const;

export const kindPill = (kind: NewsPost['kind'], label: string): PillRecord => ({
  label,
  icon: KIND_ICON[kind],
  tone: KIND_TONE[kind],
});

export function statusPill({ t }: ViewContext, status: NewsPost['status']): PillRecord {
  if (status === 'cancelled') return { label: t('news.cancelled'), tone: 'red', icon: 'cross' };
  if (status === 'archived') return { label: t('news.archived'), tone: 'stone' };
  return { label: t('news.published'), tone: 'green', icon: 'check' };
}

function cancelledLine(ctx: ViewContext, { cancelled_at: at, cancelled_by: by, author }: NewsPost): string | null {
  // Falls back to the author when the one who cancelled has no name to show. Without either name,
  // or without a readable time, there is no line.
  const who = personName(ctx, by) || personName(ctx, author);
  const days = daysAgo(ctx.now, at);
  if (!who || days === null) return null;
  // Picks the ending of the translation key: 1 day ago gives `news.cancelled_by_name_yesterday`. A
  // negative count, from a time slightly ahead of this phone's clock, still reads as today.
  const when = days <= 0 ? 'today' : days === 1 ? 'yesterday' : 'date';
  const values = { ...dateParams(ctx, baghdadDay(at), true), name: who, time: isolate(clock(at)) };
  return ctx.t(`news.cancelled_by_name_${when}`, values);
}

function infoRows(ctx: ViewContext, { kind, meeting, status }: NewsPost): readonly InfoRow[] {
  if (kind !== 'meeting' || !meeting) return [];
  const { t } = ctx;
  const [time, url] = [timeRange(ctx, meeting.start_time, meeting.end_time), linkUrl(meeting.link)];
  const rows: InfoRow[] = [];
  if (time) rows.push({ icon: 'clock', label: t('news.time'), value: time });
  if (meeting.place) rows.push({ icon: 'pin', label: t('news.place'), value: isolate(meeting.place) });
  // `linkUrl` has already turned away anything but https, so such a link gets no row. Next to a
  // place the label offers the link as the other way to join.
  if (url)
    rows.push({
      icon: 'link',
      label: t(meeting.place ? 'news.or_join_online' : 'news.join_online'),
      value: isolate(linkText(url)),
      url: status === 'cancelled' ? null : url,
      a11y: t('news.open_meeting_link_a11y', { url: linkText(url) }),
    });
  return rows;
}

function dueOf(ctx: ViewContext, start: number) {
  const { t } = ctx;
  // Counts calendar days in Baghdad, not spans of 24 hours. Due on the 12th and seen on the 10th
  // gives 2; once the day is over the count is negative and only the short date is shown.
  // Something due earlier today still counts 0.
  const count = dayDiff(baghdadDay(ctx.now), baghdadDay(start));
  const date = dateParams(ctx, baghdadDay(start), true);
  return {
    label: t('news.due'),
    time: isolate(clock(start)),
    sub:
      count < 0
        ? t('news.date_short', date)
        : t('news.date_long_in_days', { ...date, in_days: t('news.in_days', { count }) }),
    a11y: t('news.due_a11y', { ...date, time: clock(start) }),
  };
}

const attachmentsOf = ({ t }: ViewContext, post: NewsPost) =>
  post.attachments.map(({ id, mime, name: own }, at) => {
    const isPdf = mime === 'application/pdf';
    // The number is the place among all attachments, not among those of its type: an unnamed PDF
    // after one photo is number 2.
    const label = own ?? t(isPdf ? 'news.attachment_pdf' : 'news.attachment_photo', { number: at + 1 });
    return { id, isPdf, label, target: attachmentPath(post.id, id, label) };
  });

function contactOf({ t }: ViewContext, { contact, category }: NewsPost) {
  if (!contact) return null;
  const key = category === 'opportunity' ? 'news.whatsapp_contact_join' : 'news.whatsapp_contact';
  // The phone holds digits only, so the plus sign is added here for display.
  const who = contact.name ? isolate(contact.name) : isolateNumber(`+${contact.phone}`);
  return { label: t(key, { name: who }), url: chatLink(contact.phone) };
}

function calendarOf({ kind, status }: NewsPost, isPast: boolean, inCalendar: boolean) {
  if (kind !== 'meeting') return null;
  // Comes before the check for past posts, so a cancelled meeting can be taken out of the calendar
  // even after its time.
  if (status === 'cancelled') return inCalendar ? 'remove' : null;
  if (status !== 'published' || isPast) return null;
  return inCalendar ? 'in_calendar' : 'add';
}

function footOf({ t }: ViewContext, post: NewsPost, isPast: boolean) {
  // The order decides: an announcement gets its line whatever its status, and a cancelled meeting
  // or reminder keeps its line after its time. Only then are archived and past posts left without
  // one.
  if (post.kind === 'announcement') return { text: t('news.saved_on_this_phone_to_read'), icon: 'check' } as const;
  if (post.status === 'cancelled') return { text: t('news.you_wont_get_reminders_for_this'), icon: 'bell' } as const;
  if (post.status !== 'published' || isPast) return null;
  return {
    text: t(post.reminders_enabled ? 'news.reminder_the_day_before_and_1' : 'news.no_reminders'),
    icon: 'bell',
  } as const;
}

/** One post in full. */
export function detailVM(
  ctx: ViewContext,
  post: NewsPost,
  { boot, inCalendar }: { boot: NewsBootstrap; inCalendar: boolean },
) {
  const { t, lang } = ctx;
  const { kind, status, author } = post;
  const start = startsAtMs(post);
  // The opposite of `isAhead` for a post with a time: one that starts exactly now is not past. A
  // post without a time is never past here, though the feed lists such a meeting or reminder under
  // earlier.
  const isPast = start !== null && start < ctx.now;
  const isPublished = status === 'published';
  // May be empty; the edited suffix below is added only to a byline that exists, on a published
  // post above version 1.
  const line = byline(ctx, author, post.published_at);
  const audience = audienceName(ctx, post.audience, { boot, author, mine: post.is_author });
  // Without text in the body the whole block is left out, with its label.
  const text = pick(post.body, lang);
  return {
    kind: kindPill(kind, kindLabel(ctx, post)),
    status: isPublished ? null : statusPill(ctx, status),
    banner:
      kind === 'meeting' && status === 'cancelled'
        ? { title: t('news.this_meeting_was_cancelled'), body: cancelledLine(ctx, post) }
        : null,
    title: name(post.title, lang),
    chip: dateChip(ctx, post),
    author:
      author && personName(ctx, author)
        ? {
            initials: personInitials(ctx, author),
            name: personName(ctx, author),
            byline: line && isPublished && post.version > 1 ? t('news.edited_suffix', { byline: line }) : line,
            person: personPhoto(author.employee_id, author.photo_v),
          }
        : null,
    audience: audience && t('news.to_audience', { audience }),
    info: infoRows(ctx, post),
    due: kind === 'reminder' && start !== null ? dueOf(ctx, start) : null,
    body: text ? { label: kind === 'meeting' ? t('news.note') : null, text } : null,
    attachments: isPublished || post.is_author ? attachmentsOf(ctx, post) : [],
    contact: isPublished ? contactOf(ctx, post) : null,
    calendar: calendarOf(post, isPast, inCalendar),
    foot: footOf(ctx, post, isPast),
    ended:
      isPublished && isPast && kind !== 'announcement'
        ? t(kind === 'meeting' ? 'news.meeting_ended' : 'news.due_passed')
        : null,
  } as const;
}

export type DetailVM = ReturnType<typeof detailVM>;
