/*
 * Ties the pharmacy handlers to two capabilities, one for the list, filters, points and single
 * page and one for opportunities, and decides who holds them. A third, for tags, has no route of
 * its own: the handlers ask for it themselves. A control fills the state with copied pharmacies to
 * give a long list.
 */
import { type Area, type State } from '../../area';
import { nowOf } from '../../company/calendar';
import { clientIdOf } from '../../company/clientId';
import { assignmentsOf, clientsOf } from '../../company/clients';
import { served } from '../../http/served';
import { idOf, isFieldStaff, KARKH, type Who } from '../../people';
import { fieldRoute, hasCrm } from '../fieldRoute';
import { teamOf } from '../workday/teamToday';
import { opportunities } from './opportunities';
import { pharmacyFilters, pharmacyList, pharmacyPoints, TAGS } from './pharmacyList';
import { pharmacyPage } from './pharmacyPage';

const PHARMACIES = 'field.pharmacies';
const OPPORTUNITIES = 'field.opportunities';

/** Gives an employee so many pharmacies more, copies of the sample ones. */
function fillPharmacies(state: State, employee: string, count: number): void {
  // The new records go into the state's own maps, so every later request sees them.
  const clients = clientsOf(state);
  // The models are picked before any copy is written, so one run doesn't copy its own copies.
  const models = [...clients.values()].filter(({ kind, cust_acc }) => kind === 'pharmacy' && cust_acc);
  for (let no = 0; no < count; no++) {
    // Models are taken in turn: with 3 of them, copy 4 comes from `models[1]`. With none, the
    // remainder is NaN, the model undefined, and the function ends before writing. Ids start from
    // the same number on each run, so a second run replaces the first one's copies.
    const [model, id] = [models[no % models.length], clientIdOf(900_000 + no)];
    if (!model) return;
    clients.set(id, {
      ...model,
      id,
      name: `${model.name} ${no}`,
      arabic_name: `${model.arabic_name ?? model.name} ${no}`,
    });
    // The assignment makes the copy the employee's. Its key has no employee in it, so filling for
    // another one takes these over.
    assignmentsOf(state).set(`fill-${no}`, {
      id: `fill-${no}`,
      client_id: id,
      employee_id: employee,
      status: 'active',
      group: 'main',
      created_at: nowOf(state),
    });
  }
}

/** How pharmacies order, and where the brands could still grow. */
export const pharmaciesArea: Area = {
  name: 'field',
  assumed: { names: ['/field/pharmacies/filters'], fields: ['/field/pharmacies/points'] },
  routes: [
    ...[
      fieldRoute('GET', '/field/pharmacies', (asked) => ({ body: pharmacyList(asked) })),
      fieldRoute('GET', '/field/pharmacies/filters', (asked) => ({ body: pharmacyFilters(asked) })),
      fieldRoute('GET', '/field/pharmacies/points', (asked) => ({ body: pharmacyPoints(asked) })),
      fieldRoute('GET', '/field/pharmacies/:id', (asked, { id }) => ({ body: pharmacyPage(asked, id) })),
    ].map((route) => served(PHARMACIES, route)),
    served(
      OPPORTUNITIES,
      fieldRoute('GET', '/field/opportunities', (asked) => ({ body: opportunities(asked) })),
    ),
  ],
  capabilities(person, state) {
    // Field staff need no team of their own. Anyone else with the CRM must have people under them.
    if (!hasCrm(person) || (!isFieldStaff(person) && teamOf(state, person).length === 0)) return [];
    // one team is shown its pharmacies by tags, so that both views are there
    return [PHARMACIES, OPPORTUNITIES, ...(person.team === KARKH ? [TAGS] : [])];
  },
  controls: {
    /** A long list: {employee?, count? (2,000)}. */
    fillPharmacies: (state, { employee = 1003, count = 2000 }) =>
      fillPharmacies(state, idOf(employee as Who), Number(count)),
  },
};
