/*
 * Joins the phone's calendar with a note, per post, of the event that belongs to it. `create` does
 * not write that note, so its caller has to `set` the id.
 */
import { todayKv } from '@/core/feature/todayKv';
import { calendar } from '@/platform/calendar/calendar';
import type { Calendar } from '@/platform/calendar/port';

/** The phone's calendar, and which of its events belongs to a post. */
export interface NewsCalendarPorts extends Calendar {
  get(postId: string): string | null;
  set(postId: string, id: string | null): void;
}

const keyOf = (postId: string) => `news.calendar.${postId}`;

export const realCalendarPorts: NewsCalendarPorts = {
  create: (event) => calendar.create(event),
  open: (id) => calendar.open(id),
  // With `||` an empty stored text counts as no event, too.
  get: (postId) => todayKv.get(keyOf(postId)) || null,
  set: (postId, id) => todayKv.set(keyOf(postId), id ?? ''),
};
