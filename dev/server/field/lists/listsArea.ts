import type { Area, State } from '../../area';
import { assignmentsOf } from '../../company/clients';
import { served } from '../../http/served';
import { idOf } from '../../people';
import { isoAt } from '../../sampleTime';
import { listPage } from '../clients/myList';
import { fieldRoute, languageOf } from '../fieldRoute';
import { seesCompany, subjectOf } from '../reports/scope';
import { assign, hitsFor, move, repsOf } from './repLists';
import { waitingPage } from './waiting';

const WAITING = 4;

/** Clients that Ahmed visits, and that nobody has put on his list yet. */
function seedWaiting(state: State): void {
  const lists = assignmentsOf(state);
  const own = [...lists.values()].filter(({ employee_id }) => employee_id === idOf(1062)).slice(-WAITING);
  for (const each of own) lists.set(each.id, { ...each, status: 'waiting', created_at: isoAt(state, -2, '14:20') });
}

/** The representatives' lists of clients, as their managers keep them. */
export const listsArea: Area = {
  name: 'field',
  assumed: { names: ['/field/client-lists/*'] },
  routes: [
    fieldRoute('GET', '/field/assignments/waiting', (ask) => ({
      body: waitingPage(ask.state, ask.caller.person, ask.query, languageOf(ask)),
    })),
    fieldRoute('GET', '/field/client-lists/reps', (ask) => ({
      body: repsOf(ask.state, ask.caller.person, languageOf(ask)),
    })),
    fieldRoute('GET', '/field/client-lists/reps/:id', ({ state, query, caller: { person } }, { id }) => ({
      body: { ...listPage(state, subjectOf(state, person, id), query, false), can_decide: seesCompany(person) },
    })),
    fieldRoute('GET', '/field/client-lists/search', (ask) => ({
      body: hitsFor(ask.state, ask.query.get('q') ?? '', languageOf(ask)),
    })),
    fieldRoute('POST', '/field/client-lists/assign', ({ state, body, caller }) => ({
      body: assign(state, caller.person, body),
    })),
    fieldRoute('POST', '/field/client-lists/move', ({ state, body, caller }) => ({
      body: move(state, caller.person, body),
    })),
  ].map((route) => served('field.visits', route)),
  seed: seedWaiting,
};
