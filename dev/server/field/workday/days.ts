/*
 * Opens and ends the working days of employees and files the points that their phones send into
 * the routes of those days. Points are kept apart from days, in a map of their own, and are copied
 * into a day when their instant falls within it; this runs after a day is opened and after each
 * batch, so either may come first. Instants are compared as texts throughout, which holds because
 * sent ones go through `instantOf` before they are stored.
 */
import { randomUUID } from 'node:crypto';

import { DAY_MS } from '../../../../src/core/format/days';
import { metresBetween } from '../../../../src/core/format/metresBetween';
import { type Json, type State, perState } from '../../area';
import { nowOf, startOf } from '../../company/calendar';
import type { WorkDay } from '../../company/records';
import { visitsOf } from '../../company/visits';
import { putWorkDay, workDaysOf } from '../../company/workDays';
import { once } from '../../http/once';
import { refuseFields } from '../../http/refuse';
import { isOwner } from '../../people';
import { baghdadDay } from '../../sampleTime';
import { fieldRoute } from '../fieldRoute';
import { instantOf } from './instantOf';
import { teamOf } from './teamToday';

const MOST_PINGS = 200;

/**
 * Further fields that the phone sends with a point are kept; the four here are checked or set by
 * `pingOf`.
 */
export interface Ping extends Json {
  readonly employee_id: string;
  readonly at: string;
  readonly lat: number;
  readonly lng: number;
}

/** By employee and instant, so a batch that comes twice adds nothing. */
export const pingsOf = perState(() => new Map<string, Ping>());
/** The ids of days, by the UUIDs that phones have given them. */
export const dayIdsOf = perState(() => new Map<string, string>());

/** No sample day from before the first morning is open. */
const recentDays = (state: State, employee: string) =>
  workDaysOf(state, { employees: [employee], from: baghdadDay(startOf(state) - 31 * DAY_MS) });
/**
 * Undefined when each recent day has an end; with several open ones, the last in the list counts.
 */
const openDayOf = (state: State, employee: string) => recentDays(state, employee).findLast((day) => !day.ended_at);

/** By time alone: a point may come before its day, or long after its end. */
function filePings(state: State, employee: string): void {
  const own = [...pingsOf(state).values()].filter((ping) => ping.employee_id === employee);
  for (const day of recentDays(state, employee)) {
    // Instants already in the route are skipped, so filing can be repeated without doubling
    // points.
    const known = new Set(day.route.map(({ at }) => at));
    // An open day has no upper bound, as `at` is then compared with itself. For a day from 08:00
    // to 16:00, a point of 15:59 that arrives at 20:00 is still filed, and one of 16:01 is not.
    const fresh = own.filter(({ at }) => !known.has(at) && at >= day.started_at && at <= (day.ended_at ?? at));
    const route = [...day.route, ...fresh.map(({ lat, lng, at }) => ({ lat, lng, at }))];
    // Late points can belong in the middle, and both `kmOf` and the closing of a forgotten day
    // need the route in order of time.
    if (fresh.length > 0) putWorkDay(state, { ...day, route: route.toSorted((a, b) => a.at.localeCompare(b.at)) });
  }
}

function endDay(state: State, day: WorkDay, at: string): void {
  // Points after the end leave the route, and `filePings` will not bring them back, since they now
  // lie outside the day.
  putWorkDay(state, { ...day, ended_at: at, route: day.route.filter((point) => point.at <= at) });
}

/** An open day of the same date is that day; one of an earlier date is closed at its last point. */
export function openDay(state: State, employee: string, at: string): { day: WorkDay; already_open: boolean } {
  const date = baghdadDay(Date.parse(at));
  const open = openDayOf(state, employee);
  // A start dated before the open day also gets that day: with 2026-04-06 open, a start of 04-05
  // opens nothing.
  if (open && open.business_day >= date) return { day: open, already_open: true };
  // With no point before the new start, the old day ends at the instant it began.
  if (open) endDay(state, open, open.route.findLast((point) => point.at < at)?.at ?? open.started_at);
  const day = {
    id: randomUUID(),
    employee_id: employee,
    business_day: date,
    started_at: at,
    ended_at: null,
    route: [],
  };
  // The day has to be stored first, because `filePings` reads the days from the store. It stores a
  // copy with the points, so the `day` returned here keeps its empty route.
  putWorkDay(state, day);
  filePings(state, employee);
  return { day, already_open: false };
}

/** Along the route, with one decimal. */
export function kmOf({ route }: WorkDay): number {
  // The first point has none before it and is measured against itself, which adds nothing.
  const metres = route.reduce((sum, point, at) => sum + metresBetween(route[at - 1] ?? point, point), 0);
  // 12,345 m becomes 123 hundreds of metres, and so 12.3 km.
  return Math.round(metres / 100) / 10;
}

function describe(state: State, day: WorkDay) {
  const { id, employee_id, business_day, started_at, ended_at, route } = day;
  const visits = visitsOf(state, { employees: [employee_id], from: business_day }).filter(
    ({ shift_id, status }) => shift_id === id && status === 'completed',
  );
  const totals = { total_distance_km: kmOf(day), total_pings: route.length };
  return { id, started_at, ended_at, ...totals, visits: visits.length };
}

function pingOf(employee: string, sent: Json | null): Ping {
  // An entry that is null is refused like one without coordinates, instead of throwing here.
  const { at, lat, lng } = sent ?? {};
  if (typeof lat !== 'number' || typeof lng !== 'number') return refuseFields([{ field: 'pings', code: 'invalid' }]);
  // The sent fields come first, so an `employee_id` among them cannot replace the caller's.
  return { ...sent, employee_id: employee, at: instantOf(at, 'at'), lat, lng };
}

export const dayRoutes = [
  fieldRoute('GET', '/field/day', ({ state, caller: { person } }) => {
    const open = openDayOf(state, person.id);
    const role = { is_field: !isOwner(person), manages_team: teamOf(state, person).length > 0 };
    return {
      body: { role: { ...role, level: person.level ?? person.role }, open: open ? describe(state, open) : null },
    };
  }),
  fieldRoute('POST', '/field/day/start', ({ state, body, caller: { person } }) => ({
    body: once(state, person, body['client_uuid'], () => {
      const { day, already_open } = openDay(state, person.id, instantOf(body['at'] ?? nowOf(state), 'at'));
      // Also set when the day was open already, so several UUIDs of one employee can lead to the
      // same day.
      dayIdsOf(state).set(`${person.id}/${String(body['client_uuid'])}`, day.id);
      return { day: { id: day.id, started_at: day.started_at, ended_at: day.ended_at }, already_open };
    }),
  })),
  fieldRoute('POST', '/field/day/end', ({ state, body, caller: { person } }) => {
    const at = instantOf(body['at'] ?? nowOf(state), 'at');
    const open = openDayOf(state, person.id);
    // An end from before the start is ignored, as is one without an open day; the answer is the
    // same as for a day that was ended.
    if (open && open.started_at <= at) endDay(state, open, at);
    return { body: {} };
  }),
  fieldRoute('POST', '/field/pings', ({ state, body: { pings }, caller: { person } }) => {
    if (!Array.isArray(pings) || pings.length > MOST_PINGS) return refuseFields([{ field: 'pings', code: 'invalid' }]);
    // The whole batch is checked before its first point is stored, so one bad point means that
    // none is kept.
    const sent = (pings as (Json | null)[]).map((ping) => pingOf(person.id, ping));
    for (const ping of sent) pingsOf(state).set(`${person.id}/${ping.at}`, ping);
    filePings(state, person.id);
    // Counts what was sent, points that were known already included.
    return { body: { accepted: sent.length } };
  }),
];
