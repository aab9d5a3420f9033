/*
 * Puts a meeting into the phone's calendar and opens it there again. `addToCalendar` stores the id
 * that the calendar returns under the post's id, and `openInCalendar` looks it up. Errors from the
 * calendar do not escape but become an outcome for the screen to show.
 */
import { wallToMs } from '@/core/format/days';
import type { CalendarEvent } from '@/platform/calendar/port';

import type { NewsCalendarPorts } from '../data/calendarPorts';
import { type NewsPost, startsAtMs } from '../data/post';
import { linkUrl } from './meetingLink';

const HOUR_MS = 3_600_000;

export type CalendarOutcome = 'added' | 'opened' | 'cancelled' | 'failed' | 'permission';

export function meetingEvent(post: NewsPost, title: string, notes: string | null): CalendarEvent | null {
  const { kind, meeting } = post;
  const start = startsAtMs(post);
  if (kind !== 'meeting' || start === null) return null;
  // A missing end counts as the start, and an end that is not after the start gives way to one
  // hour: 14:00 to 13:00 is entered as 14:00 to 15:00.
  const end = wallToMs(meeting?.date, meeting?.end_time) ?? start;
  return {
    title,
    startDate: start,
    endDate: end > start ? end : start + HOUR_MS,
    location: meeting?.place ?? null,
    url: linkUrl(meeting?.link),
    notes,
    timeZone: 'Asia/Baghdad',
  };
}

const failure = (error: unknown): CalendarOutcome =>
  error instanceof Error && /permission/i.test(error.message) ? 'permission' : 'failed';

export async function addToCalendar(
  ports: NewsCalendarPorts,
  post: NewsPost,
  title: string,
  notes: string | null,
): Promise<CalendarOutcome> {
  const event = meetingEvent(post, title, notes);
  if (!event) return 'failed';
  try {
    const id = await ports.create(event);
    // No id means that no event was made, so nothing is stored.
    if (!id) return 'cancelled';
    ports.set(post.id, id);
    return 'added';
  } catch (error) {
    return failure(error);
  }
}

export async function openInCalendar(ports: NewsCalendarPorts, postId: string): Promise<CalendarOutcome> {
  const id = ports.get(postId);
  if (!id) return 'failed';
  try {
    await ports.open(id);
    return 'opened';
  } catch (error) {
    ports.set(postId, null); // it may have been deleted there, and can then be added again
    return failure(error);
  }
}
