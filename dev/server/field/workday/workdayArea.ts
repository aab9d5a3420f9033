/*
 * Joins the field modules into one area: their routes, the remote procedures, the seeding of their
 * tables and a set of controls. The controls take loose JSON options, turn them into an employee
 * id and a day or moment, and then call the functions of those modules on the given state instead
 * of writing tables themselves. So a visit opened by a control is taken in by takeBundle, like any
 * other bundle handed to it.
 */
import { randomUUID } from 'node:crypto';

import type { Area, Json, State } from '../../area';
import { nowOf } from '../../company/calendar';
import { clientIdOf } from '../../company/clientId';
import { visitsOf } from '../../company/visits';
import { workDaysOf } from '../../company/workDays';
import { type Who, idOf } from '../../people';
import { dayAt } from '../../sampleTime';
import { planRoutes } from './dayPlan';
import { dayRoutes, openDay, pingsOf } from './days';
import { instantOf } from './instantOf';
import { addPlanTables } from './plannedVisits';
import { teamRoutes } from './teamToday';
import { transcriptRoutes } from './transcripts';
import { bundleRoutes, takeBundle } from './visitBundles';
import { addVisitTables, visitRpcs } from './visitTables';

/**
 * The default stands in for a missing employee alone; an explicit null is passed on to idOf.
 */
const whoOf = ({ employee = 1003 }: Json) => idOf(employee as Who);
/**
 * A from that is not a string, such as a number, is dropped without an error and today is used.
 */
const since = (state: State, options: Json) => ({
  employees: [whoOf(options)],
  from: typeof options['from'] === 'string' ? options['from'] : dayAt(state),
});

/** Work days with their routes, visits as phones send them, and the plan. */
export const workdayArea: Area = {
  name: 'field',
  assumed: { names: ['/field/visits/cancel', '/rest/v1/users'], fields: ['/field/plan', '/field/team-today'] },
  routes: [...dayRoutes, ...bundleRoutes, ...planRoutes, ...teamRoutes, ...transcriptRoutes],
  rpcs: visitRpcs,
  seed(state) {
    addVisitTables(state);
    addPlanTables(state);
  },
  controls: {
    /** As from another phone: {employee?, startedAt?}. */
    openDay: (state, options) =>
      openDay(state, whoOf(options), instantOf(options['startedAt'] ?? nowOf(state), 'startedAt')).day,
    /** The same: {employee?, client? (its number)}. */
    openVisit: (state, { client = 23, ...options }) =>
      takeBundle(state, whoOf(options), {
        client_uuid: randomUUID(),
        client_id: clientIdOf(Number(client)),
        started_at: nowOf(state),
      }),
    /** What has arrived: {employee?, from? (a day; today)}. */
    days: (state, options) => workDaysOf(state, since(state, options)),
    visits: (state, options) => visitsOf(state, since(state, options)),
    // Unlike days and visits, this does not look at from: it lists what the map holds for the
    // employee, whatever the day.
    pings: (state, options) => [...pingsOf(state).values()].filter(({ employee_id }) => employee_id === whoOf(options)),
  },
};
