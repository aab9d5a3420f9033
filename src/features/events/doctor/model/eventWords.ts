/*
 * Puts the facts of an event into words and figures that the list, detail, guest and compliance
 * view models share: its day and hours, its seats, its status and its figure tiles. Days are
 * reckoned in Baghdad time, whatever the device is set to. What is not known comes back as null or
 * is left out, so callers choose their own fallback.
 */
import { isolate } from '@/core/format/bidi';
import { monthKey, weekdayKey } from '@/core/format/calendarKeys';
import { baghdadParts } from '@/core/format/dates';
import { clock } from '@/core/format/days';
import { counted, num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { PillRecord } from '@/ui/status/Pill';

import type { EventDetail } from '../data/event';

/** The day of a moment, in a text that takes its weekday, day and month. */
export function eventDay({ t }: ViewContext, instant: string | null, key: TextKey = 'events.date_long'): string | null {
  const parts = baghdadParts(instant);
  if (!parts) return null;
  const time = isolate(clock(instant));
  // The time is handed over with the day, so that one function serves texts with a time and texts
  // without.
  return t(key, { weekday: t(weekdayKey(parts.weekday)), day: parts.day, month: t(monthKey(parts.month)), time });
}

export function timeRange({ t }: ViewContext, startsAt: string, endsAt: string | null = null): string | null {
  const [start, end] = [clock(startsAt), clock(endsAt)];
  // An end alone is not shown: without a readable start there is no range.
  return start ? isolate(end ? t('news.time_range', { start, end }) : start) : null;
}

export const rsvpCount = (ctx: ViewContext, event: EventDetail) => counted(ctx, 'events.rsvp_count', event.rsvp_count);

/** The server's own figure beats the counts. */
export function seats(ctx: ViewContext, event: EventDetail): string | null {
  const { capacity, seats_left: free } = event;
  if (capacity === null) return ctx.t('events.seats_no_limit');
  // With a capacity of 100 and 40 seats left, 60 are taken, whatever the counts say. Without a
  // figure for the free seats, replies and the guests they bring are added up. More free seats
  // than capacity would give a negative number, which is held at 0.
  const taken = free === null ? event.rsvp_count + event.guest_count : Math.max(0, capacity - free);
  return counted(ctx, 'events.seats_of_capacity', capacity, { taken: num(ctx, taken) });
}

/** The share of the seats that is taken; null without a limit. */
export const fillOf = ({ capacity, seats_left: free }: EventDetail): number | null =>
  capacity ? Math.min(1, Math.max(0, (capacity - (free ?? capacity)) / capacity)) : null;

export function statusPill({ t, now }: ViewContext, event: EventDetail): PillRecord {
  if (event.status === 'draft') return { label: t('events.draft'), tone: 'stone' };
  // The order of these tests matters. A draft stays a draft even when its day has gone by, and a
  // past event is called past before its replies are looked at. A start that cannot be read falls
  // back to 0, the year 1970, and so counts as past.
  if ((Date.parse(event.starts_at) || 0) < now) return { label: t('events.past_2'), tone: 'stone' };
  if (event.status === 'live' && event.rsvp_open) return { label: t('events.open_2'), tone: 'green' };
  if (event.closed_reason === 'full') return { label: t('events.full_2'), tone: 'amber' };
  return { label: t('events.closed'), tone: 'stone' };
}

/** The tiles of those figures that are known. */
export const kpiTiles = (ctx: ViewContext, figures: readonly (readonly [number | null | undefined, TextKey])[]) =>
  figures.flatMap(([count, key]) => {
    // The test is on the formatted text and not on the count, so a zero that is written out as a
    // figure keeps its tile.
    const figure = num(ctx, count);
    return figure ? [{ key, figure, label: ctx.t(key) }] : [];
  });
