/*
 * Builds the reply that shows one client to one person. cardOf reads the client's finished visits
 * once, newest first, and derives the rest from that list: the person's own visits, the latest
 * visit by anybody, the quality and the history. nextOf works out when the person should come
 * again, while marksOf and historyItem shape single visits. Whether the person is a leader decides
 * whose visits the history holds.
 */
import { addDays } from '../../../../src/core/format/days';
import type { Ask, State } from '../../area';
import { instantOn } from '../../company/calendar';
import { clientIdOf } from '../../company/clientId';
import { holdersOf } from '../../company/clients';
import { flagsOf } from '../../company/flags';
import { productName } from '../../company/products';
import type { Client, Visit } from '../../company/records';
import { visitsOf } from '../../company/visits';
import { type Person, personOf } from '../../people';
import { dayAt } from '../../sampleTime';
import { reminderDaysOf } from '../workday/plannedVisits';
import { isDone, isLeader, listingFor, specialityOf } from './listing';
import { pictureLink } from './signPicture';
import { visitPhotos } from './visitPhotos';

/**
 * The type has no entry for a missing class, so nextOf falls back to D for it.
 */
const VISITS_A_MONTH = { A: 4, B: 2, C: 1, D: 1 } as const;
/**
 * Caps the history items only. The total beside them still counts the visits that were cut off.
 */
const MOST_ITEMS = 30;

/**
 * The test is for exactly false, so a visit without a start position is not marked as outside. The
 * mark comes before the rule codes of the flags that list this visit.
 */
function marksOf(state: State, visit: Visit): string[] {
  const flags = [...flagsOf(state).values()].filter(({ visit_ids }) => visit_ids.includes(visit.id));
  return [...(visit.start?.in_geofence === false ? ['out_of_circle'] : []), ...flags.map(({ rule_code }) => rule_code)];
}

function historyItem(ask: Ask, visit: Visit) {
  const sent = visitPhotos(ask, (photo) => photo['visit_id'] === visit.id);
  // the sample visits of this one client have a photo
  const isDrawn = visit.client_id === clientIdOf(23) && visit.id.startsWith('v-');
  const photos = isDrawn ? [{ file_id: null, kind: 'place_front' }, ...sent] : sent;
  return {
    source: visit.source,
    id: visit.id,
    started_at: visit.started_at,
    ended_at: visit.ended_at,
    rep: personOf(ask.state, visit.rep_id).name.ar,
    distance_m: visit.start?.distance_m ?? null,
    outside: visit.start?.in_geofence === false,
    reaction: visit.doctor_reaction,
    products: visit.products_discussed.map(productName),
    next_visit_at: visit.next_visit_at,
    flags: marksOf(ask.state, visit),
    notes: visit.notes ? [visit.notes] : [],
    photos: photos.map(({ file_id, kind }) => ({ url: pictureLink(ask, file_id), kind })),
    forms: [],
  };
}

/**
 * Here last is the person's own latest visit, so never_visited can be true for a client whom a
 * colleague has visited.
 */
function nextOf(state: State, person: Person, client: Client, last: Visit | undefined) {
  const perMonth = VISITS_A_MONTH[client.class ?? 'D'];
  const reminder = reminderDaysOf(state).get(`${person.id}/${client.id}`);
  // A reminder set by this person for this client wins over the date noted at the last visit.
  const picked = reminder ? instantOn(reminder, 540) : (last?.next_visit_at ?? null);
  // Without a picked date the gap follows the class: A gives 30 / 4 = 7.5, rounded to 8 days after
  // the last visit, B gives 15, C and D give 30. With no visit either, nothing is due.
  const due = picked ?? (last ? instantOn(addDays(last.business_day, Math.round(30 / perMonth)), 540) : null);
  // Compared with the start of today, so something due earlier today is not overdue yet.
  const overdue = due !== null && due < instantOn(dayAt(state), 0);
  return { per_month: perMonth, picked_at: picked, due_at: due, overdue, never_visited: !last };
}

/**
 * The order matters: a client with missing data needs review even if it was never visited. A visit
 * on the day dormantBefore itself still counts as verified.
 */
function qualityOf(reasons: readonly string[], last: Visit | undefined, dormantBefore: string): string {
  if (reasons.length > 0) return 'needs_review';
  if (!last) return 'awaiting_visit';
  return last.business_day < dormantBefore ? 'dormant' : 'verified';
}

/** One client with its file. A leader sees everybody's visits, anybody else their own. */
export function cardOf(ask: Ask, person: Person, client: Client) {
  const { state } = ask;
  const { own, rowOf } = listingFor(state, person);
  // The code below takes the first element as the latest visit, so this relies on visitsOf giving
  // the oldest first.
  const all = visitsOf(state, { client: client.id }).filter(isDone).toReversed();
  const mine = all.filter(({ rep_id }) => rep_id === person.id);
  const full = isLeader(state, person);
  // The latest visit is anybody's, also for a person who may not see the others' history.
  const [last, shown] = [all[0], full ? all : mine];
  const lacks = {
    no_phone: !client.phone,
    no_pin: client.lat === null,
    no_area: client.area_id === null,
    closed: client.closed,
  };
  // Keeps the names of the conditions that hold. A closed client without a phone gives no_phone
  // and closed, and either one is enough for needs_review.
  const reasons = Object.entries(lacks).flatMap(([reason, holds]) => (holds ? reason : []));
  // An approver is named only while the person's own entry for this client waits and the person
  // has a manager.
  const manager = own.get(client.id)?.status === 'waiting' && person.manager;
  return {
    ...rowOf(client),
    approver_name: manager ? personOf(state, manager).name.ar : null,
    last_repzo_visit_at: all.find(({ source }) => source === 'repzo')?.started_at ?? null,
    visits: mine.slice(0, 10).map((visit) => ({
      id: visit.id,
      started_at: visit.started_at,
      ended_at: visit.ended_at,
      flags: marksOf(state, visit),
      products_discussed: visit.products_discussed.map(productName),
      doctor_reaction: visit.doctor_reaction,
      notes: visit.notes,
    })),
    speciality_ar: specialityOf(client)?.ar ?? null,
    contact_name: null,
    status: {
      quality: qualityOf(reasons, last, dayAt(state, -90)),
      pin: client.location_status,
      reasons,
      group: own.get(client.id)?.group ?? null,
      visits_90d: all.filter(({ business_day }) => business_day > dayAt(state, -90)).length,
      visits_total: all.length,
    },
    last_visit: last && {
      at: last.started_at,
      by: personOf(state, last.rep_id).name.ar,
      mine: last.rep_id === person.id,
    },
    next: nextOf(state, person, client, mine[0]),
    reps: holdersOf(state, client.id).map((id) => {
      const { name, team } = personOf(state, id);
      return { name: name.ar, team: team?.ar ?? null, me: id === person.id };
    }),
    full_history: full,
    history: { total: shown.length, items: shown.slice(0, MOST_ITEMS).map((visit) => historyItem(ask, visit)) },
  };
}
