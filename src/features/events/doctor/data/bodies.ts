import { draftFrom, type EventDraft, type FormMode } from './draft';
import type { EventDetail } from './event';

const toIso = (day: string, time: string): string => `${day}T${time}:00+03:00`;

export function createBody(draft: EventDraft, mode: FormMode, photoIds: readonly string[]) {
  const { brandId, brandColor, startDate, endTime, capacity } = draft;
  return {
    title: draft.title.trim(),
    starts_at: toIso(startDate, draft.startTime),
    venue: { name: draft.venue.trim(), address: null, maps_url: null },
    status: mode === 'report' ? 'closed' : draft.status === 'live' ? 'live' : 'draft',
    ...(brandId && { brand_id: brandId }),
    ...(brandColor && { brand_color: brandColor }),
    ...(endTime && { ends_at: toIso(startDate, endTime) }),
    ...(mode === 'event' && capacity && { capacity: Number(capacity) }),
    ...(mode === 'event' && { max_guests_per_rsvp: Number(draft.maxGuests) }),
    ...(photoIds.length > 0 && { photo_file_ids: [...photoIds] }),
  };
}

/** Only what has changed. It never clears a brand or a colour, and the status has a request of its own. */
export function patchBody(event: EventDetail, draft: EventDraft, mode: FormMode, photoIds: readonly string[]) {
  const base = draftFrom(event);
  const differs = (field: keyof EventDraft) => draft[field] !== base[field];
  const { brandId, brandColor, startDate, endTime, capacity } = draft;
  const [title, venue, guests] = [draft.title.trim(), draft.venue.trim(), Number(draft.maxGuests)];
  const hasSeats = mode === 'event';
  return {
    ...(title !== base.title && { title }),
    ...(brandId && differs('brandId') && { brand_id: brandId }),
    ...(brandColor && differs('brandColor') && { brand_color: brandColor }),
    ...((differs('startDate') || differs('startTime')) && { starts_at: toIso(startDate, draft.startTime) }),
    ...((differs('endTime') || (endTime && differs('startDate'))) && { ends_at: endTime && toIso(startDate, endTime) }),
    ...(venue !== base.venue && { venue: { ...event.venue, name: venue } }),
    ...(hasSeats && differs('capacity') && { capacity: capacity ? Number(capacity) : null }),
    ...(hasSeats && guests !== Number(base.maxGuests) && { max_guests_per_rsvp: guests }),
    ...(photoIds.join() !== base.photos.map(({ fileId }) => fileId).join() && { photo_file_ids: [...photoIds] }),
  };
}
