/*
 * Builds the list of events: its figures, its filter chips, its cards and the text for an empty
 * list. `listVM` makes a card of each event through `cardVM`, which takes its wording from the
 * shared event words so that card and detail screen agree. A list of null means that there is no
 * answer yet, and that is kept apart from an answer without events throughout.
 */
import { baghdadParts } from '@/core/format/dates';
import { weekdayChip } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';
import { joinA11y } from '@/ui/text/joinA11y';

import { text } from '../../kit/text';
import { eventPath } from '../../links';
import type { EventsServed } from '../../rights';
import type { EventDetail, EventList } from '../data/event';
import { eventDay, fillOf, kpiTiles, rsvpCount, seats, statusPill, timeRange } from './eventWords';

/**
 * The order here is the order of the chips. The `Scope` type is derived from it, and each key but
 * 'upcoming' also names its label text, so a new scope needs a text as well.
 */
const SCOPES = ['upcoming', 'open', 'full', 'drafts', 'past'] as const;
export type Scope = (typeof SCOPES)[number];

export function cardVM(ctx: ViewContext, event: EventDetail) {
  const { t } = ctx;
  const isDraft = event.status === 'draft';
  const pill = statusPill(ctx, event);
  const [title, eyebrow] = [text(event.title) ?? '', text(event.eyebrow)];
  const [time, venue] = [timeRange(ctx, event.starts_at), text(event.venue.name)];
  // A draft takes no replies yet, so it shows neither counts nor a bar.
  const counts = isDraft ? null : t('events.card_counts', { rsvps: rsvpCount(ctx, event), seats: seats(ctx, event) });
  const day = baghdadParts(event.starts_at);
  const date = eventDay(ctx, event.starts_at, 'events.date_time_short') ?? '';
  // The date chip turns stone for drafts and for closed or past events, but not for a live one: a
  // past event that was never closed has a stone pill beside a chip in the normal colour. Time and
  // venue are joined when both are known, and otherwise the one that is known stands alone.
  return {
    key: event.id,
    target: eventPath(event.id),
    chip: day && {
      weekday: weekdayChip(t, day.weekday),
      day: day.day,
      stone: pill.tone === 'stone' && event.status !== 'live',
    },
    colour: event.brand_color,
    eyebrow,
    title,
    meta: time && venue ? t('events.time_venue', { time, venue }) : (time ?? venue),
    pill,
    counts,
    fill: isDraft ? null : fillOf(event),
    a11y: joinA11y(eyebrow, t('events.card_a11y', { title, date, venue: venue ?? '', status: pill.label }), counts),
  };
}

export type CardVM = ReturnType<typeof cardVM>;

export function listVM(ctx: ViewContext, served: EventsServed, scope: Scope, list: EventList | null) {
  const { t } = ctx;
  // Before the answer arrives there are no cards, which alone does not mean an empty list.
  const cards = list?.items.map((event) => cardVM(ctx, event)) ?? [];
  const isUpcoming = scope === 'upcoming';
  // The empty text needs a list that has arrived, so nobody reads that there are no events while
  // the answer is still out. The drafts chip is there only for those who may manage events. A
  // count that the answer leaves out shows as 0.
  return {
    kpis: kpiTiles(ctx, [
      [list?.counts.upcoming, 'events.upcoming_label'],
      [list?.counts.open_now, 'events.open_now'],
      [list?.counts.guests, 'events.guests_label'],
    ]),
    chips: SCOPES.filter((key) => key !== 'drafts' || served.manage).map((key) => ({
      key,
      label: t(key === 'upcoming' ? 'common.all' : `events.${key}`),
      // without an answer a 0 would say that there are none
      count: list && Math.max(0, list.chips[key] ?? 0),
      selected: key === scope,
    })),
    section: isUpcoming && cards.length > 0 ? t('events.coming_up') : null,
    cards,
    empty:
      list && cards.length === 0
        ? { title: t('events.no_upcoming_events'), body: isUpcoming ? t('events.empty_body') : null }
        : null,
  };
}
