/*
 * Fills the state with sample events, activity reports and the tables of the older pages, at times
 * counted from the state's today so that each keeps its place whatever the date. The samples go
 * straight to putEvent and putActivity without the checks of the routes, which lets them hold
 * cases a client could not post. Photos are stored while a sample is being built, before those
 * calls share them.
 */
import type { State } from '../area';
import { storeFile } from '../core/files';
import { samplePhoto } from '../core/samplePhoto';
import { tablesOf } from '../hosted/tables';
import { CARDEVA, DERMALIN, GASTERA, personOf } from '../people';
import { dayAt, isoAt } from '../sampleTime';
import { type Activity, putActivity } from './activities';
import { type DoctorEvent, holds, putEvent, rsvpsOf } from './events';

const [LAYLA, DINA] = [1001, 1025];
const COLOURS = { [CARDEVA.id]: '#2F79A4', [GASTERA.id]: '#2C8C6A', [DERMALIN.id]: '#6A5AA8' };

/**
 * The readers start empty because putEvent and putActivity give shareFile the rule for each file.
 * Two photos of ev-6 become f-ev-6-0 and f-ev-6-1.
 */
function photos(state: State, record: string, count: number): readonly string[] {
  return Array.from({ length: count }, (_, n) => {
    const id = `f-${record}-${n}`;
    storeFile(state, { id, mime: 'image/png', bytes: samplePhoto(n), readers: [] });
    return id;
  });
}

export function seedEvents(state: State): void {
  type Sample = Partial<DoctorEvent> & Pick<DoctorEvent, 'title' | 'venue'>;
  /** `posted` and `days` count from today. */
  function event(id: string, by: number, brand: string, [posted, days]: [number, number], sample: Sample): void {
    const at = isoAt(state, posted, '11:00');
    const usual = {
      id,
      version: 1,
      status: 'live',
      author: personOf(state, by),
      created_at: at,
      rsvps: [],
      max_guests_per_rsvp: 2,
    };
    // The sample is spread last so that it can override the usual values, as the draft does with
    // its status. The posting time goes along so that the collection entry is dated then and not
    // now.
    putEvent(
      state,
      { ...usual, brand_id: brand, brand_color: COLOURS[brand], starts_at: isoAt(state, days, '18:00'), ...sample },
      Date.parse(at),
    );
  }
  // Still live but 35 days gone, so it is listed under past.
  event('ev-5', LAYLA, GASTERA.id, [-45, -35], {
    title: 'أمسية الجهاز الهضمي',
    venue: { name: 'نادي الصيد' },
    rsvps: rsvpsOf(state, [1, 0, 0, 1, 0], 30),
  });
  // Entered after the fact: held 12 days ago and posted as closed a day later.
  event('ev-6', DINA, DERMALIN.id, [-11, -12], {
    status: 'closed',
    title: 'يوم الجلدية العلمي',
    venue: { name: 'فندق بابل' },
    photo_file_ids: photos(state, 'ev-6', 2),
  });
  // The one sample open for answers: eight doctors with five guests take 13 of 30 seats, leaving
  // 17, and the deadline is still three days off.
  event('ev-7', DINA, CARDEVA.id, [-2, 4], {
    title: 'ندوة أمراض القلب',
    eyebrow: 'طاولة مستديرة',
    description: 'محاضرة عن علاج ارتفاع ضغط الدم، وبعدها نقاش وعشاء.',
    ends_at: isoAt(state, 4, '21:00'),
    rsvp_deadline: isoAt(state, 3, '18:00'),
    venue: { name: 'قاعة النقابة', address: 'المنصور، بغداد', maps_url: 'https://maps.tarvo.example/syndicate-hall' },
    capacity: 30,
    rsvps: rsvpsOf(state, [1, 0, 2, 0, 1, 0, 0, 1]),
  });
  // Full, as four doctors with four guests take all 8 seats.
  event('ev-8', LAYLA, GASTERA.id, [-8, 9], {
    title: 'عشاء أطباء الباطنية',
    venue: { name: 'مطعم دجلة' },
    capacity: 8,
    rsvps: rsvpsOf(state, [1, 1, 0, 2], 10),
  });
  // Starts in 12 days, but the deadline was yesterday, so its closed reason is 'deadline'.
  event('ev-9', DINA, DERMALIN.id, [-14, 12], {
    title: 'ورشة العناية بالبشرة',
    venue: { name: 'فندق الرشيد' },
    rsvp_deadline: isoAt(state, -1, '18:00'),
    rsvps: rsvpsOf(state, [0, 1, 0], 20),
  });
  // A draft shows only to those who may edit it and gets no collection entry.
  event('ev-10', DINA, CARDEVA.id, [-1, 20], {
    status: 'draft',
    title: 'إطلاق كارديفا بالبصرة',
    venue: { name: 'فندق البصرة الدولي' },
    capacity: 60,
  });

  const report = (
    id: string,
    by: number,
    days: number,
    status: string,
    sample: Partial<Activity> & Pick<Activity, 'title'>,
  ) =>
    putActivity(state, {
      id,
      poster: personOf(state, by),
      status,
      brand_id: CARDEVA.id,
      activity_date: dayAt(state, days),
      notes: null,
      photo_file_ids: [],
      ...sample,
    });
  // 40 days back is beyond the 30 that a posted report may reach, so it needs the direct store.
  report('act-1', DINA, -40, 'approved', { title: 'زيارة مستشفى ابن النفيس' });
  report('act-2', DINA, -6, 'approved', { title: 'تدريب صيادلة الكرادة', brand_id: DERMALIN.id });
  report('act-3', DINA, -1, 'pending', {
    title: 'عرض تقديمي بمدينة الطب',
    notes: 'حضر 14 طبيب من قسم القلبية.',
    photo_file_ids: photos(state, 'act-3', 2),
  });
  report('act-4', LAYLA, -3, 'pending', { title: 'لقاء نقابة الصيادلة', brand_id: GASTERA.id });
}

/** The tables of the older pages, which share nothing with the events above. */
export function seedOlderEvents(state: State): void {
  const usual = {
    brand: 'Cardeva',
    brand_color: '#0066CC',
    eyebrow: 'Event',
    timezone: 'Asia/Baghdad',
    status: 'live',
    max_guests_per_rsvp: 3,
    deleted_at: null,
  };
  // The relation names the column of event_rsvps that holds an event's id. The answers below all
  // carry old-1, so old-2 has none.
  tablesOf(state).set('events', {
    rows: [
      {
        ...usual,
        id: 'old-1',
        slug: 'heart-evening',
        title: 'أمسية القلب',
        subtitle: 'محاضرة وعشاء',
        starts_at: isoAt(state, 7, '18:00'),
        ends_at: isoAt(state, 7, '21:00'),
        venue_name: 'فندق بابل',
        venue_address: 'الجادرية، بغداد',
        capacity: 50,
      },
      {
        ...usual,
        id: 'old-2',
        slug: 'launch-day',
        title: 'Launch Day',
        starts_at: isoAt(state, 2, '10:00'),
        rsvp_deadline: isoAt(state, -1, '18:00'),
        venue_name: 'Baghdad Hotel',
      },
    ],
    shows: (_row, person) => holds(person, 'events.view'),
    mayWrite: (_row, person) => holds(person, 'events.manage'),
    relations: { event_rsvps: { to: 'event_id' } },
  });
  // Skipping 40 doctors passes those used by the events above, whose ranges end at index 34.
  tablesOf(state).set('event_rsvps', {
    rows: rsvpsOf(state, [2, 1], 40).map(({ id, name, phone, guests_count }) => ({
      id,
      phone,
      guests_count,
      doctor_name: name,
      event_id: 'old-1',
    })),
    shows: (_row, person) => holds(person, 'events.view'),
    mayWrite: (_row, person) => holds(person, 'events.view'),
    writable: [],
  });
}
