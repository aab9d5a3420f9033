/*
 * Serves managers the clients of their people: a search by `q`, one client's file, and that file
 * as a workbook. The handlers take the caller, the optional span and the language from the
 * request. `served` then ties every route to the one capability, which is given to people with the
 * CRM who have a team.
 */
import type { Ask, Area } from '../../area';
import { served } from '../../http/served';
import { fieldRoute, hasCrm, languageOf } from '../fieldRoute';
import { spanAsked } from '../reports/scope';
import { teamOf } from '../workday/teamToday';
import { clientFile, clientWorkbook, searchClients } from './clientFile';

const CLIENTS = 'field.clients';

/**
 * Without `from` there is no span at all, even if `to` is sent. The callback that elsewhere
 * refuses long ranges answers false here, so length is no ground for refusal.
 */
const spanOf = ({ query }: Ask) => (query.has('from') ? spanAsked(query, () => false) : {});

/** Any client of a manager's people, as the reports show it. */
export const lookupArea: Area = {
  name: 'field',
  assumed: { names: ['/field/clients', '/field/clients/:id/export'] },
  routes: [
    fieldRoute('GET', '/field/clients', (ask) => ({
      body: searchClients(ask.state, ask.caller.person, ask.query.get('q') ?? '', languageOf(ask)),
    })),
    fieldRoute('GET', '/field/clients/:id', (ask, { id }) => ({
      body: clientFile(ask.state, ask.caller.person, id, spanOf(ask), languageOf(ask)),
    })),
    fieldRoute('GET', '/field/clients/:id/export', async (ask, { id }) => {
      // The export builds the file with the same arguments as the route above, so sheet and screen
      // cover the same span.
      const { person } = ask.caller;
      const file = clientFile(ask.state, person, id, spanOf(ask), languageOf(ask));
      return { body: await clientWorkbook(ask.state, person, file, languageOf(ask)) };
    }),
  ].map((route) => served(CLIENTS, route)),
  capabilities: (person, state) => (hasCrm(person) && teamOf(state, person).length > 0 ? [CLIENTS] : []),
};
