/*
 * Serves the calls under /team-rules and decides who may make them. Each route is tied to one
 * capability and one view: the caller is checked, the write runs if the route has one, and the
 * view is then built from the changed state, so a change is answered in the same shape as a read.
 * Brand day writes also leave an entry in the history of the rules.
 */
import type { Area, Json, State } from '../area';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { serves } from '../http/served';
import { type Person, idOf, isOwner, personOf } from '../people';
import { cancelBrandDay, saveBrandDay } from './brandDays';
import { rerouting } from './rerouting';
import { rulesView } from './rulesView';
import { saveRules } from './saveRules';
import { extrasOf, move, straysOf, structureView, undo } from './structure';
import { noteChange, rulesOf, standsIn } from './teamRules';

type Write = (state: State, caller: Person, body: Json) => void;

/** Every call answers with the whole of what its screen shows. */
const callsOf =
  (capability: string, view: (state: State, reader: Person) => unknown) =>
  (method: string, path: string, write?: Write) =>
    signedIn(method, `/team-rules${path}`, ({ state, body, caller: { person } }) => {
      // `refuse` throws, so a caller without the capability leaves the state as it was.
      if (!serves(state, person, capability)) refuse(403, 'forbidden');
      write?.(state, person, body);
      return { body: view(state, person) };
    });
const rules = callsOf('team.rules', rulesView);
const structure = callsOf('team.structure', structureView);

const noted =
  (write: Write): Write =>
  (state, caller, body) => {
    // The write comes first: if it refuses by throwing, the history gets no entry for a change
    // that did not happen.
    write(state, caller, body);
    noteChange(state, caller, 'brand_days');
  };

export const teamArea: Area = {
  name: 'team',
  assumed: { names: ['/team-rules', '/team-rules/brand-days*'] },
  capabilities(person, state) {
    const hasBoth = isOwner(person) || person.id === rulesOf(state).manager || person.no === 1030;
    return [
      ...(hasBoth || person.level === 'supervisor' || standsIn(state, person) ? ['team.rules'] : []),
      ...(hasBoth || person.no === 1004 ? ['team.structure'] : []),
    ];
  },
  routes: [
    rules('GET', ''),
    rules('PUT', '', saveRules),
    rules('POST', '/brand-days', noted(saveBrandDay)),
    rules('POST', '/brand-days/cancel', noted(cancelBrandDay)),
    structure('GET', '/structure'),
    structure('POST', '/structure/move', move),
    structure('POST', '/structure/undo', undo),
  ],
  controls: {
    // A manager that is neither text nor a number, such as null, leaves the person with no
    // manager.
    setManager(state, { employee, manager }) {
      const person = personOf(state, String(employee));
      straysOf(state).add(person);
      rerouting(
        state,
        () => void (person.manager = typeof manager === 'string' || typeof manager === 'number' ? idOf(manager) : null),
      );
    },
    /** Eight under each. */
    fill(state, { count }) {
      for (let n = 0; n < Number(count); n++) {
        const person = { id: `x-${n}`, name: { ar: `موظف ${n}`, en: `Employee ${n}` }, team: null };
        // The first eight go under the manager. For n = 8 the sum is 8 / 8 - 1 = 0, so x-8 to x-15
        // report to x-0, and x-16 starts the group of x-1.
        extrasOf(state).push({ person, manager_id: n < 8 ? rulesOf(state).manager : `x-${Math.floor(n / 8) - 1}` });
      }
    },
  },
};
