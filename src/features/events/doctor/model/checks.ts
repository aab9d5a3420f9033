/*
 * Finds the faults in an event form, both before it is sent and after the server has refused it.
 * `checkDraft` looks at the draft alone, while `serverErrs` maps the server's field names and
 * codes onto the form's fields. The two draw on the same error constants, so a fault reads alike
 * whichever side found it. In the result of `checkDraft` a field without a fault has no key, so an
 * empty object means that the draft may go.
 */
import { wallToMs } from '@/core/format/days';
import type { InvalidField } from '@/core/sync/pull/readState';

import { atFields, type FormError, type FormErrors, refusedTitle, titleError } from '../../kit/formErrors';
import { PHOTOS_MAX } from '../../kit/photos';
import { withinReportWindow } from '../../kit/reportWindow';
import type { EventDraft, FormMode } from '../data/draft';

export const VENUE_MAX = 200;
/**
 * The limits double as the params of the error text, so the message names the same bounds that the
 * check applies.
 */
const SEATS = { min: 1, max: 5000 } as const;
const GUESTS = { min: 0, max: 5 } as const;

export type EventField = 'title' | 'brand' | 'venue' | 'start' | 'end' | 'capacity' | 'guests' | 'status' | 'photos';

const NO_BRAND: FormError = { key: 'events.error_brand_required' };
const NO_VENUE: FormError = { key: 'events.error_venue_required' };
const EARLY_END: FormError = { key: 'events.error_ends_before_start' };
const BAD_SEATS: FormError = { key: 'events.error_capacity_invalid', params: SEATS };
const BAD_GUESTS: FormError = { key: 'events.error_capacity_invalid', params: GUESTS };
const BAD_PHOTOS: FormError = { key: 'events.error_photos' };
const BAD_START = {
  event: { key: 'events.error_starts_in_past' },
  report: { key: 'events.error_report_date' },
} as const;

/**
 * The pattern turns away what `Number` would let through, such as an empty text, a sign or a
 * decimal point. '0' is within GUESTS but not within SEATS, and '12a' is within neither.
 */
const isWithin = (digits: string, { min, max }: { min: number; max: number }) =>
  /^\d{1,5}$/.test(digits) && Number(digits) >= min && Number(digits) <= max;

/** `needsBrand`: an owner's event, and one that exists already, may go without. */
export function checkDraft(
  draft: EventDraft,
  mode: FormMode,
  now: number,
  needsBrand: boolean,
): FormErrors<EventField> {
  const { startDate, capacity } = draft;
  // The end is read on the day of the start, so no event can run past midnight: 22:00 to 01:00
  // counts as an end before the start.
  const [start, end] = [wallToMs(startDate, draft.startTime), wallToMs(startDate, draft.endTime)];
  const isEvent = mode === 'event';
  // An event must start later than now, so a start at this very minute is refused. A report may
  // start now at the latest, and its day must lie within the report window. A date or time that
  // cannot be read is a fault in both modes.
  const isInTime = start !== null && (isEvent ? start > now : start <= now && withinReportWindow(startDate, now));
  // Spreading `false` adds no key, which is how a passed check leaves no trace. Capacity and
  // guests are checked for events only, as the form does not show them for a report; an empty
  // capacity means no limit, and empty guests count as 0.
  return {
    ...titleError(draft.title),
    ...(needsBrand && !draft.brandId && { brand: NO_BRAND }),
    ...(!draft.venue.trim() && { venue: NO_VENUE }),
    ...(!isInTime && { start: BAD_START[mode] }),
    ...(start !== null && end !== null && end <= start && { end: EARLY_END }),
    ...(isEvent && capacity !== '' && !isWithin(capacity, SEATS) && { capacity: BAD_SEATS }),
    ...(isEvent && !isWithin(draft.maxGuests || '0', GUESTS) && { guests: BAD_GUESTS }),
    ...(draft.photos.length > PHOTOS_MAX && { photos: BAD_PHOTOS }),
  };
}

/** `taken`: the seats that are gone already. */
export const serverErrs = (fields: readonly InvalidField[], mode: FormMode, taken = 0) =>
  atFields<EventField>(fields, ({ field, code }) => {
    // Several server fields can end at one form field, as the brand's id and colour do. A name
    // without a case gives null, as the form has no place for it.
    switch (field) {
      case 'title':
        return ['title', refusedTitle(code)];
      case 'brand_id':
      case 'brand_color':
        return ['brand', code === 'not_allowed' ? { key: 'events.error_brand_not_allowed' } : NO_BRAND];
      case 'starts_at':
        return ['start', BAD_START[mode]];
      case 'ends_at':
        return ['end', EARLY_END];
      case 'venue':
      case 'venue.name':
        return [
          'venue',
          code === 'too_long' ? { key: 'services.error_too_long', params: { max: VENUE_MAX } } : NO_VENUE,
        ];
      case 'capacity':
        return [
          'capacity',
          code === 'below_taken' ? { key: 'events.error_capacity_below_taken', params: { count: taken } } : BAD_SEATS,
        ];
      case 'max_guests_per_rsvp':
        return ['guests', BAD_GUESTS];
      case 'status':
        if (code === 'invalid_transition') return ['status', { key: 'events.error_invalid_transition' }];
        return ['status', code === 'in_past' ? { key: 'events.error_status_in_past' } : BAD_START.report];
      case 'photo_file_ids':
        return ['photos', BAD_PHOTOS];
      default:
        return null;
    }
  });
