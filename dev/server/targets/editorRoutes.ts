/*
 * Routes for reading and setting sales targets, each wrapped in the right it needs. They settle
 * who is asking, about whom, for which brand and which month, and leave the figures to the views
 * and saves. A request that fails one of these checks is refused before any target is read or
 * written. Reading one's own targets takes the viewing right; the other routes defined here need
 * the editing right.
 */
import type { Ask, Route, State } from '../area';
import { refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { served, serves } from '../http/served';
import { type Person, below, idOf } from '../people';
import { monthAt } from '../sampleTime';
import { saveBrandTargets, saveTargets } from './editorSaves';
import { brandTargetsOf, historyOf, targetsOf, teamOf } from './editorViews';
import { legacySummary } from './legacySummary';
import { brandFor, rosterOf } from './roster';
import { suggestionOf } from './suggest';

const [VIEW, EDIT] = ['targets.view', 'targets.edit'];

function monthIn({ query, state }: Pick<Ask, 'query' | 'state'>): string {
  // Without a period the current month is meant. An empty one is not missing, so it fails the
  // pattern, as "2025-13" does.
  const month = query.get('period') ?? monthAt(state);
  return /^\d{4}-(0[1-9]|1[0-2])$/.test(month) ? month : refuseFields([{ field: 'period', code: 'invalid' }]);
}

/** Somebody whose targets the caller may set. */
function under(state: State, caller: Person, id: string): Person {
  // The search covers just the people below the caller. Somebody blocked or without a level gets
  // the same 404 as an unknown id, so the answer doesn't tell them apart.
  const person = below(state.people, caller).find((each) => each.id === idOf(id));
  return person?.level && !person.blocked ? person : refuse(404, 'not_found');
}

const rosterFor = (ask: Pick<Ask, 'query' | 'state'>, caller: Person, brand: string | null) =>
  rosterOf(ask.state, caller, brandFor(caller, brand), monthIn(ask));

/** One person's targets, a brand's, their history, and suggestions for a team. */
export const editorRoutes: readonly Route[] = [
  legacySummary,
  served(
    VIEW,
    signedIn('GET', '/sales/targets', (ask) => {
      const { state, query, caller } = ask;
      const id = query.get('employee_id');
      // The route itself asks for the viewing right alone, so naming an employee needs this second
      // check. It comes before the lookup: without the right the answer is 403, whether or not the
      // person exists.
      if (id && !serves(state, caller.person, EDIT)) refuse(403, 'forbidden');
      const person = id ? under(state, caller.person, id) : caller.person;
      return { body: targetsOf(state, caller.person, person, monthIn(ask)) };
    }),
  ),
  served(
    EDIT,
    signedIn('GET', '/sales/targets/team', (ask) => {
      const { person } = ask.caller;
      return { body: teamOf(ask.state, person, rosterFor(ask, person, ask.query.get('brand_id'))) };
    }),
  ),
  served(
    EDIT,
    signedIn('GET', '/sales/targets/brand/:id', (ask, { id }) => {
      const { person } = ask.caller;
      return { body: brandTargetsOf(ask.state, person, rosterFor(ask, person, id)) };
    }),
  ),
  served(
    EDIT,
    signedIn('GET', '/sales/targets/history', ({ state, query, caller: { person } }) => {
      const [employee, brand] = [query.get('employee_id'), query.get('brand_id')];
      // Called for its check alone; the history needs no more than the id.
      if (brand) brandFor(person, brand);
      return { body: historyOf(state, person, { employee, brand }) };
    }),
  ),
  served(
    EDIT,
    signedIn('GET', '/sales/targets/suggest', (ask) => {
      const { person } = ask.caller;
      const growth = Number(ask.query.get('growth_pct') ?? 10);
      // Written as "not within" because text such as "abc" becomes NaN, for which both comparisons
      // are false. Asking for below -50 or above 200 would let it pass.
      if (!(growth >= -50 && growth <= 200)) refuseFields([{ field: 'growth_pct', code: 'out_of_range' }]);
      return { body: suggestionOf(ask.state, person, rosterFor(ask, person, ask.query.get('brand_id')), growth) };
    }),
  ),
  served(
    EDIT,
    signedIn('POST', '/sales/targets', ({ state, body, caller: { person } }) => {
      const employee = String(body['employee_id']);
      // Nobody sets their own targets. Asked before the lookup, so that the answer is 403 and not
      // whatever under would say.
      if (employee === person.id) refuse(403, 'forbidden');
      return { body: saveTargets(state, person, under(state, person, employee), body) };
    }),
  ),
  served(
    EDIT,
    signedIn('POST', '/sales/targets/brand', ({ state, body, caller: { person } }) => {
      // a brand's targets are those of every team
      if (person.role !== 'country_manager') refuse(403, 'forbidden');
      return { body: saveBrandTargets(state, person, brandFor(person, String(body['brand_id'])), body) };
    }),
  ),
];
