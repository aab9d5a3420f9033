import { activityWrites } from '@/features/events/activities/data/activityWrites';
import { initialDraft as newReport } from '@/features/events/activities/data/draft';
import { type EventDraft, initialDraft } from '@/features/events/doctor/data/draft';
import { parseEventDetail } from '@/features/events/doctor/data/event';
import { eventWrites, statusWrite } from '@/features/events/doctor/data/eventWrites';
import { realEventsSources } from '@/features/events/kit/sources';
import { legacyWrites } from '@/features/events/older/data/legacyEvents';

import type { State } from '../area';
import { activitiesOf, putActivity } from '../events/activities';
import { eventsOf, putEvent, shownEvent } from '../events/events';
import { tablesOf } from '../hosted/tables';
import { CARDEVA, personOf } from '../people';
import { dayAt, isoAt } from '../sampleTime';
import type { AreaWrites } from './sample';

const DINA = 1025;

const sent = (state: State, title: string): EventDraft => ({
  ...initialDraft('event', state.now(), null),
  title,
  venue: 'Hall',
  brandId: CARDEVA.id,
});
const writesFor = (state: State, title: string) =>
  eventWrites(realEventsSources().events, { mode: 'event', draft: sent(state, title), uploads: new Map() });

/** An event of Dina's for each case. */
function eventFor(state: State) {
  const id = `case-${eventsOf(state).size}`;
  const author = personOf(state, DINA);
  const at = { starts_at: isoAt(state, 5, '18:00'), created_at: isoAt(state, 0, '08:00') };
  const rest = { venue: { name: 'Hall' }, brand_id: CARDEVA.id, status: 'draft' } as const;
  const event = putEvent(state, { id, version: 1, title: 'Old', author, rsvps: [], ...at, ...rest });
  return { id, event: parseEventDetail(shownEvent(state, event, author))! };
}

const reportOf = (state: State, title: string) =>
  activityWrites(
    realEventsSources().activities,
    { ...newReport(state.now(), null), title, brandId: CARDEVA.id },
    new Map(),
  );

export const events: AreaWrites = {
  samples: {
    'POST /events': {
      who: DINA,
      make(n, state) {
        const titles = [`Evening ${n}`, `Dinner ${n}`] as const;
        return {
          first: writesFor(state, titles[0]).create(),
          corrected: writesFor(state, titles[1]).create(),
          shown: async () => [...eventsOf(state).values()].map(({ title }) => title),
          words: titles,
        };
      },
    },
    'PATCH /events/:id': {
      who: DINA,
      make(_, state) {
        const { id, event } = eventFor(state);
        return {
          first: writesFor(state, 'Evening').edit(event),
          corrected: writesFor(state, 'Dinner').edit(event),
          shown: async () => [eventsOf(state).get(id)?.title],
          words: ['Evening', 'Dinner'],
        };
      },
    },
    'POST /events/:id/status': {
      who: DINA,
      make(_, state) {
        const { id, event } = eventFor(state);
        const write = statusWrite(realEventsSources().events, event, 'publish');
        const shown = async () => [eventsOf(state).get(id)?.status];
        return { first: write, corrected: write, shown, words: ['live', 'live'] };
      },
    },
    'POST /rest/v1/events': {
      who: DINA,
      make(n, state) {
        const titles = [`Old evening ${n}`, `Old dinner ${n}`] as const;
        const create = (title: string) =>
          legacyWrites.create({
            slug: title.toLowerCase().replaceAll(' ', '-'),
            title,
            starts_at: isoAt(state, 5, '18:00'),
          });
        const shown = async () =>
          tablesOf(state)
            .get('events')!
            .rows.map((row) => row['title']);
        return { first: create(titles[0]), corrected: create(titles[1]), shown, words: titles };
      },
    },
    'POST /rest/v1/event_rsvps': {
      who: DINA,
      make(n, state) {
        const names = [`Ali ${n}`, `Ali Hasan ${n}`] as const;
        const add = (doctor_name: string) =>
          legacyWrites.rsvp({ event_id: 'old-1', doctor_name, phone: '+9647701', guests_count: 1 });
        const shown = async () =>
          tablesOf(state)
            .get('event_rsvps')!
            .rows.map((row) => row['doctor_name']);
        return { first: add(names[0]), corrected: add(names[1]), shown, words: names };
      },
    },
    'POST /activities': {
      who: DINA,
      make(n, state) {
        const titles = [`Visit ${n}`, `Training ${n}`] as const;
        return {
          first: reportOf(state, titles[0]).create(),
          corrected: reportOf(state, titles[1]).create(),
          shown: async () => [...activitiesOf(state).values()].map(({ title }) => title),
          words: titles,
        };
      },
    },
    'PATCH /activities/:id': {
      who: DINA,
      make(_, state) {
        const id = `case-${activitiesOf(state).size}`;
        const rest = { brand_id: CARDEVA.id, activity_date: dayAt(state), notes: null, photo_file_ids: [] };
        putActivity(state, { id, poster: personOf(state, DINA), status: 'pending', title: 'Old', ...rest });
        return {
          first: reportOf(state, 'Visit').edit(id),
          corrected: reportOf(state, 'Training').edit(id),
          shown: async () => [activitiesOf(state).get(id)?.title],
          words: ['Visit', 'Training'],
        };
      },
    },
  },
};
