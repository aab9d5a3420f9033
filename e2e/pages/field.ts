import { clientIdOf } from '../../dev/server/company/clientId';
import { idOf } from '../../dev/server/people';
import { type AreaPages, byRole, once } from '../areaPages';

const [DIJLA, MAHA, LAYLA] = [22, 23, 29].map(clientIdOf);
const CLIENT_PAGES = once(
  '/clients',
  '/clients/new',
  `/clients/${LAYLA}`,
  `/crm/call/${MAHA}`,
  `/crm/call/${DIJLA}`,
  `/crm/client-report/${MAHA}`,
  `/crm/vendaro-orders/${DIJLA}`,
);

const SARA = idOf(1003);
const REPORT_PAGES = [
  '/field/daily',
  `/field/daily/${SARA}`,
  `/myday-person/${idOf(1007)}`,
  `/field/visits/${SARA}`,
  `/field/visit/v-1007-1?employee_id=${idOf(1007)}`,
  '/field/flag/flag-1007-1',
];

const VISIT_PAGES = once(
  '/crm',
  '/crm/call',
  '/crm/plan',
  '/crm/tasks',
  '/crm/nba',
  '/crm/snapshot',
  '/crm/map',
  '/crm/easy-orders',
  '/visits',
  '/visits/v-1003-2',
  `/crm/call/${MAHA}/active?visitId=v-1003-2`,
  `/crm/call/${MAHA}/done?elapsed=00:12:30&productsCount=2&reaction=5&inFence=1`,
);

export const pages: AreaPages = {
  people: [1001, 1002, 1003],
  of: (_state, person) => [
    ...byRole(person, '/myday', '/myday-visits', '/crm/client-changes'),
    ...byRole(person, '/field/visits'),
    ...(person.no === 1003 ? once('/myday-visit/v-1003-2') : byRole(person, ...REPORT_PAGES)),
    ...(person.no === 1001 ? once('/field/reviewers') : []),
    ...(person.no === 1003 ? CLIENT_PAGES : []),
    ...(person.no === 1003 ? VISIT_PAGES : []),
    ...(person.no === 1002 ? once('/team', `/team/${SARA}`, '/team-overview') : []),
  ],
  noPage: ['/call'],
  mayRefuse: ['/field/area-requests', '/field/easy-orders', '/field/reorder-pack'],
};
