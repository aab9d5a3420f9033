import { addDays, baghdadDay, clock } from '@/core/format/days';

import { type PhotoDraft, storedPhoto } from '../../kit/photos';
import type { EventsBootstrap } from '../../rights';
import type { EventDetail } from './event';

export const CARD_COLOURS = ['#2C8C6A', '#2F79A4', '#9A6B3A', '#6A5AA8'] as const;
const HOUR_MS = 3_600_000;

/** A report is an event that has taken place. */
export type FormMode = 'event' | 'report';

/** As typed, on the clock of Baghdad. */
export interface EventDraft {
  readonly brandId: string | null;
  readonly brandColor: string | null;
  readonly title: string;
  readonly startDate: string;
  readonly startTime: string;
  /** On the day of the start. */
  readonly endTime: string | null;
  readonly venue: string;
  /** Empty is no limit. */
  readonly capacity: string;
  readonly maxGuests: string;
  readonly status: EventDetail['status'];
  readonly photos: readonly PhotoDraft[];
}

export function initialDraft(mode: FormMode, now: number, boot: EventsBootstrap | null): EventDraft {
  const [only, ...others] = boot?.ownBrands ?? [];
  const start =
    mode === 'event'
      ? ({ startDate: addDays(baghdadDay(now), 1), startTime: '18:00', status: 'draft' } as const)
      : ({
          startDate: baghdadDay(now - HOUR_MS),
          startTime: `${clock(now - HOUR_MS).slice(0, 2)}:00`,
          status: 'closed',
        } as const);
  return {
    ...start,
    brandId: only && others.length === 0 ? only.id : null,
    brandColor: CARD_COLOURS[0],
    title: '',
    endTime: null,
    venue: '',
    capacity: '',
    maxGuests: '0',
    photos: [],
  };
}

export const draftFrom = (event: EventDetail): EventDraft => ({
  brandId: event.brand.id,
  brandColor: event.brand_color,
  title: event.title,
  startDate: baghdadDay(event.starts_at),
  startTime: clock(event.starts_at),
  endTime: clock(event.ends_at) || null,
  venue: event.venue.name ?? '',
  capacity: String(event.capacity ?? ''),
  maxGuests: String(event.max_guests_per_rsvp ?? 0),
  status: event.status,
  photos: event.photos.map((photo) => storedPhoto(photo.file_id)),
});

export const modeOf = ({ status, starts_at: startsAt }: EventDetail, now: number): FormMode =>
  status === 'closed' && Date.parse(startsAt) <= now ? 'report' : 'event';

/** After somebody else was faster: what the user changed since `base` stays, and the rest is the server's. */
export function rebase(base: EventDetail, current: EventDetail, draft: EventDraft): EventDraft {
  const from = draftFrom(base);
  const own = Object.entries(draft).filter(
    ([field, value]) => field !== 'status' && JSON.stringify(value) !== JSON.stringify(from[field as keyof EventDraft]),
  );
  return { ...draftFrom(current), ...Object.fromEntries(own) };
}
