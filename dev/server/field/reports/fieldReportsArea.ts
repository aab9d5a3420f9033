/*
 * Declares the routes under which visits, days and team reports are read, and checks who may ask
 * before it hands over to the functions that build the answers. The routes fall into two groups,
 * each served under its own capability. Beside them stand the capabilities of a manager, sample
 * client flags put in at the start, and a switch for HR's targets. The one change a route makes is
 * to mark a client flag as resolved.
 */
import { addDays } from '../../../../src/core/format/days';
import type { Area, Route, State } from '../../area';
import { firstDayOf, instantOn, workdayUpTo } from '../../company/calendar';
import { listOf } from '../../company/clients';
import { visitById } from '../../company/visits';
import { refuse } from '../../http/refuse';
import { served, serves } from '../../http/served';
import { idOf } from '../../people';
import { clientFlagsOf } from '../clients/profileRecords';
import { fieldRoute, hasCrm, languageOf, seesWorkOf } from '../fieldRoute';
import { teamOf } from '../workday/teamToday';
import { dayRouteOf, visitDetailOf } from './dayCalls';
import { personDay, resolvedOf, teamDay, teamWorkbook } from './dayReports';
import { dayAsked, seesCompany, subjectOf } from './scope';
import { hrModeOf, visitsSummary } from './visitSummaries';

const DAILY = 'field.daily_report';

const visitRoutes: readonly Route[] = [
  fieldRoute('GET', '/field/visits', ({ state, caller, query }) => ({
    body: visitsSummary(state, caller.person, query),
  })),
  fieldRoute('GET', '/field/visits/:id', ({ state, caller: { person } }, { id }) => {
    const visit = visitById(state, id);
    // A visit that does not exist and one that the caller may not see get the same answer, so
    // nobody learns which ids are in use.
    return visit && seesWorkOf(state, person, visit.rep_id)
      ? { body: visitDetailOf(state, visit, person) }
      : refuse(404, 'not_found');
  }),
  fieldRoute('GET', '/field/reviewers', ({ state, caller: { person } }) => {
    if (!seesCompany(person)) refuse(403, 'forbidden');
    // The caller is a candidate too. Whoever has nobody below them returns an empty list, which
    // flatMap drops.
    const reviewers = [person, ...teamOf(state, person)].flatMap((each) => {
      const teams = [...new Set(teamOf(state, each).map(({ team }) => team))];
      return teams.length > 0 ? { employee_id: each.id, name: each.name, teams } : [];
    });
    return { body: { reviewers } };
  }),
  // one's own day needs no more than the visits, and only managers have anybody else below them
  fieldRoute('GET', '/field/daily/:id', ({ state, caller: { person }, query }, { id }) => {
    // Only "me" gets past this check. Whether the caller may see the person asked for is decided
    // afterwards in subjectOf.
    if (id !== 'me' && !serves(state, person, DAILY)) refuse(404, 'not_found', { reason: 'not_served' });
    return { body: personDay(state, person, subjectOf(state, person, id), query) };
  }),
  fieldRoute('GET', '/field/daily/:id/route', ({ state, caller, query }, { id }) => ({
    body: dayRouteOf(state, subjectOf(state, caller.person, id), dayAsked(query, 'date')),
  })),
];

const teamRoutes: readonly Route[] = [
  fieldRoute('GET', '/field/daily', ({ state, caller, query }) => ({ body: teamDay(state, caller.person, query) })),
  fieldRoute('GET', '/field/team/export', async (ask) => ({
    body: await teamWorkbook(ask.state, ask.caller.person, ask.query, languageOf(ask)),
  })),
  fieldRoute('POST', '/field/team/client-flags/:id/resolve', ({ state, caller }, { id }) => {
    const flag = clientFlagsOf(state).find((each) => each.id === id);
    // The right to resolve hangs on who raised the flag, not on who works the client. The check
    // has to come before the id is added, since the set itself accepts anything.
    if (!flag || !seesWorkOf(state, caller.person, flag.author)) refuse(404, 'not_found');
    // Adding an id twice changes nothing, so a repeated request is answered with ok as well.
    resolvedOf(state).add(id);
    return { body: { ok: true } };
  }),
];

/** With the flag of this morning, Omar has more than fit above "more". */
function seedClientFlags(state: State): void {
  // The samples lie before the day that firstDayOf gives. They still stand in later reports,
  // because client flags have no earliest day there.
  const at = instantOn(workdayUpTo(addDays(firstDayOf(state), -1)), 780);
  const samples = [
    [1003, 'moved', 'انتقل لمجمع الحارثية'],
    [1007, 'wrong_location', null],
    [1008, 'refuses_visits', 'ما يستقبل مندوبين لنهاية الشهر'],
    [1009, 'duplicate', 'مسجّل مرتين بالقائمة'],
  ] as const;
  // The id comes from the employee's number, so 1003 gives cf-1003, which the tests resolve under
  // that name.
  for (const [rep, reason, note] of samples) {
    // Takes the 21st client of the list. A representative with a shorter list gets no sample flag.
    const client = listOf(state, idOf(rep))[20];
    if (client)
      clientFlagsOf(state).push({ id: `cf-${rep}`, client_id: client.id, author: idOf(rep), at, reason, note });
  }
}

/** What managers read of their teams' visits and days. It comes after the areas with other paths under "/field/visits". */
export const fieldReportsArea: Area = {
  name: 'field',
  assumed: { names: ['/field/visits/:id', '/field/reviewers', '/field/daily/:id/route', '/field/team/*'] },
  routes: [
    ...visitRoutes.map((route) => served('field.visits', route)),
    ...teamRoutes.map((route) => served(DAILY, route)),
  ],
  capabilities(person, state) {
    // Both are needed, access to the CRM and at least one person below; otherwise the area grants
    // nothing.
    if (!hasCrm(person) || teamOf(state, person).length === 0) return [];
    return [DAILY, 'org.tiers', ...(seesCompany(person) ? ['field.filters.window', 'field.filters.brands'] : [])];
  },
  seed: seedClientFlags,
  controls: {
    /** HR's visit targets in place of the usual ones: {on?}. */
    hrMode(state, { on = true }) {
      // A call without "on" switches the mode on. Any value other than true itself, such as the
      // text "true", switches it off.
      hrModeOf(state).on = on === true;
    },
  },
};
