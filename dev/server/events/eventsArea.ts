/*
 * Assembles the events and activities areas from their routes, capabilities, samples and controls.
 * It adds the compliance report, which counts for each person the events and reports of a month
 * and shows when a reminder was sent. The controls change the same state as the routes: due writes
 * the reminder times that compliance reads, while rsvp and change save through putEvent.
 */
import { type Area, type Json, type State, perState } from '../area';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { served } from '../http/served';
import { notify } from '../inbox/notify';
import { isHr, isOwner, type Person, personOf } from '../people';
import { baghdadDay, monthAt } from '../sampleTime';
import { activitiesOf, activityRoutes, decideActivity, POSTING_ROLES } from './activities';
import { eventRoutes } from './eventRoutes';
import { closedReason, eventsOf, holds, isAhead, lineOf, putEvent, rsvpsOf } from './events';
import { seedEvents, seedOlderEvents } from './sampleEvents';

/** By "<employee>/<month>". */
const remindersOf = perState(() => new Map<string, string>());

function capabilities(person: Person): readonly string[] {
  // These names are the ones the routes hand to served and serves, so a rename has to reach both.
  const given = {
    'events.view': holds(person, 'events.view'),
    'events.manage': holds(person, 'events.manage'),
    'events.compliance':
      isOwner(person) || (isHr(person) && holds(person, 'reports.view')) || person.level === 'country_manager',
    'activities.post': isOwner(person) || person.role in POSTING_ROLES,
    'activities.approve': isOwner(person),
  };
  return Object.entries(given).flatMap(([name, isGiven]) => (isGiven ? name : []));
}

/** An event counts in the month in which it was posted, a report in that of its day. */
function compliance(state: State, month: string): Json {
  const events = [...eventsOf(state).values()].filter(
    (event) => event.status !== 'draft' && baghdadDay(Date.parse(event.created_at)).startsWith(month),
  );
  const reports = [...activitiesOf(state).values()].filter(
    (report) => report.status !== 'rejected' && report.activity_date.startsWith(month),
  );
  // A poster appears here once for each post, so two events and one report give 3. Closed events
  // and pending reports count; drafts and rejected reports do not.
  const posters = [...events.map(({ author }) => author), ...reports.map(({ poster }) => poster)];
  const people = [...state.people.values()]
    .filter(({ role }) => role in POSTING_ROLES)
    .map(({ id, name, role }) => ({
      employee_id: id,
      name,
      role: POSTING_ROLES[role],
      posts: posters.filter((poster) => poster.id === id).length,
      reminded_at: remindersOf(state).get(`${id}/${month}`) ?? null,
    }));
  // This counts people, not posts: three posts by one of two managers give 1 of 2.
  return { month, posted: people.filter(({ posts }) => posts > 0).length, required: people.length, people };
}

const eventOf = (state: State, id: unknown) => eventsOf(state).get(String(id)) ?? refuse(404, 'not_found');

/** Evenings for doctors. */
export const eventsArea: Area = {
  name: 'events',
  assumed: { names: ['/events/compliance', '/rest/v1/*'], fields: ['/events/:id', '/events/:id/rsvps'] },
  collections: () => ['events'],
  capabilities,
  routes: [
    // before "/events/:id"
    served(
      'events.compliance',
      signedIn('GET', '/events/compliance', ({ state, query }) => ({
        body: compliance(state, query.get('month') ?? monthAt(state)),
      })),
    ),
    ...eventRoutes,
  ],
  bootstrap(person, state) {
    if (!holds(person, 'events.view')) return {};
    // A full event or one past its deadline stays out, and so do drafts, for which closedReason
    // gives 'status'.
    const open = [...eventsOf(state).values()].filter(
      (event) => isAhead(state, event) && closedReason(state, event) === null,
    );
    return {
      today: {
        events: open
          .toSorted((a, b) => Date.parse(a.starts_at) - Date.parse(b.starts_at))
          .slice(0, 2)
          .map(lineOf),
      },
    };
  },
  seed(state) {
    seedEvents(state);
    seedOlderEvents(state);
  },
  controls: {
    /** One more doctor answers. */
    rsvp(state, { id, guests = 0 }) {
      // The version stays, so an editor with the event open meets no conflict, and the edit keeps
      // the new answer because it starts from the stored record. Skipping 50 plus the answers so
      // far picks another doctor each time: 58 are skipped for an event with 8.
      const event = eventOf(state, id);
      putEvent(state, {
        ...event,
        rsvps: [...event.rsvps, ...rsvpsOf(state, [Number(guests)], 50 + event.rsvps.length)],
      });
    },
    /** A colleague moves it to another venue. */
    change(state, { id, venue = 'فندق المنصور' }) {
      // Raising the version makes an edit begun before the move end in a conflict. The new venue
      // has only a name, so the address and map link go.
      const event = eventOf(state, id);
      putEvent(state, { ...event, venue: { name: String(venue) }, version: event.version + 1 });
    },
  },
};

/** What country and product managers report of their month. */
export const activitiesArea: Area = {
  name: 'activities',
  assumed: { fields: ['/activities', '/activities/:id'] },
  routes: activityRoutes,
  controls: {
    decide: decideActivity,
    due(state, { employee }) {
      // A second reminder in the same month replaces the time of the first.
      const [{ id }, month] = [personOf(state, String(employee)), monthAt(state)];
      remindersOf(state).set(`${id}/${month}`, new Date(state.now()).toISOString());
      notify(state, id, { kind: 'event.activity_due', category: 'activities', params: { month } });
    },
  },
};
