/*
 * Decides what the detail screen of one event shows, given the viewer's rights, the event's status
 * and the time. A few flags are worked out first, and the view model is then put together from
 * them. A part that does not apply is null, so the components need only test for presence and hold
 * no rules of their own.
 */
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { isWebLink } from '@/core/net/safeLinks';

import { biText, text } from '../../kit/text';
import { editEventPath, guestsPath } from '../../links';
import type { EventsServed } from '../../rights';
import { type EventDetail, mayEdit } from '../data/event';
import { statusActions } from '../data/eventWrites';
import { eventDay, fillOf, rsvpCount, seats, statusPill, timeRange } from './eventWords';

/**
 * Keyed by the server's `closed_reason`, so a new reason there needs a text here.
 */
const CLOSED = {
  full: 'events.all_seats_are_taken',
  deadline: 'events.closed_deadline_title',
  status: 'events.closed_status_title',
} as const;
const ACTIONS = { publish: 'events.publish', close: 'events.close_rsvps', reopen: 'events.reopen_rsvps' } as const;

export function detailVM(ctx: ViewContext, served: EventsServed, event: EventDetail) {
  const { t, lang, now } = ctx;
  const { id, status, venue, closed_reason: reason } = event;
  // Editing hangs on this event and not just on the general right: the guest list, the edit path
  // and the actions all follow it.
  const isEditable = mayEdit(served, event);
  const isPast = Date.parse(event.starts_at) < now;
  // A closed event counts as a report once its start has passed. One that was closed ahead of its
  // start is no report and keeps its attendance panel.
  const [isDraft, isLive, isReport] = [status === 'draft', status === 'live', status === 'closed' && isPast];
  const [author, date, place] = [biText(event.author, lang), eventDay(ctx, event.starts_at), text(venue.name)];
  // Only somebody who can edit the event is told that its brand is missing.
  const noBrand = isEditable && !event.brand.id ? t('events.no_brand_note') : null;
  // A live event whose start has passed keeps its attendance but loses the deadline and the closed
  // notice. The invitation link needs the right to manage and a live event, not the right to edit
  // this one, so an organiser can share a colleague's event. Of the two footnotes the one about
  // drafts wins.
  return {
    title: text(event.title) ?? '',
    eyebrow: text(event.eyebrow),
    subtitle: text(event.subtitle) ?? (isReport ? null : t('events.for_invited_doctors_and_their_guests')),
    description: text(event.description),
    colour: event.brand_color,
    byline: joined(biText(event.brand.name, lang), author && t('events.posted_by', { name: author })),
    pill: statusPill(ctx, event),
    when: date ? { title: date, meta: timeRange(ctx, event.starts_at, event.ends_at) } : null,
    // an organiser has typed the link, and another scheme would start another app
    venue: place
      ? { title: place, meta: text(venue.address), map: isWebLink(venue.maps_url) ? venue.maps_url : null }
      : null,
    attendance:
      isDraft || isReport
        ? null
        : {
            line: joined(rsvpCount(ctx, event), seats(ctx, event)),
            fill: fillOf(event),
            deadline: isPast ? null : eventDay(ctx, event.rsvp_deadline, 'events.rsvp_by_date'),
            guestList: isEditable ? guestsPath(id) : null,
          },
    closed:
      !isDraft && !isPast && !event.rsvp_open && reason
        ? { title: t(CLOSED[reason]), text: t('events.closed_body') }
        : null,
    invite: served.manage && isLive ? event.public_url : null,
    note: !served.manage && isLive && event.rsvp_open ? t('events.doctors_rsvp_through_the_invitation_link') : null,
    photos: event.photos.map((photo) => photo.file_id),
    edit: isEditable ? editEventPath(id) : null,
    actions: (isEditable ? statusActions(event, now) : []).map((key) => ({ key, label: t(ACTIONS[key]) })),
    footnote: isDraft ? t('events.only_organisers_can_see_a_draft') : noBrand,
  };
}

export type DetailVM = ReturnType<typeof detailVM>;
