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

const PHARMACY_PAGES = ['/field/pharmacies', '/field/opportunities'];
const ONE_PHARMACY = once('/field/pharmacies/map', `/field/pharmacy/${DIJLA}`);

const CLIENT_LIST_PAGES = once(
  '/myday-assignments',
  `/field/assignments/${SARA}`,
  `/field/assignments/${SARA}/add`,
  `/field/assignments/${SARA}/move`,
  `/field/client/${DIJLA}`,
);
const TALK_PAGES = once('/field/clients', '/field/visit-comments?thread=d0000000-0000-4000-8000-000000000001');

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

const BONUS_PAGES = once('/bonus', '/bonus/new', '/bonus/bonus-1003-4');
const BONUS_OFFICE = once('/bonus/stock', '/bonus/province', '/bonus/report', '/bonus/alerts');

export const pages: AreaPages = {
  people: [1001, 1002, 1003],
  of: (_state, person) => [
    ...byRole(person, '/myday', '/myday-visits', '/crm/client-changes'),
    ...byRole(person, '/field/visits'),
    ...(person.no === 1003 ? once('/myday-visit/v-1003-2') : byRole(person, ...REPORT_PAGES)),
    ...(person.no === 1001 ? [...once('/field/reviewers'), ...CLIENT_LIST_PAGES, ...BONUS_OFFICE] : []),
    ...(person.no === 1002 ? TALK_PAGES : []),
    ...(person.no === 1003 ? CLIENT_PAGES : []),
    ...byRole(person, ...PHARMACY_PAGES),
    ...(person.no === 1003 ? [...VISIT_PAGES, ...BONUS_PAGES, ...ONE_PHARMACY] : []),
    ...(person.no === 1002 ? once('/team', `/team/${SARA}`, '/team-overview') : []),
  ],
  noPage: ['/call'],
  mayRefuse: ['/field/area-requests', '/field/easy-orders', '/field/reorder-pack'],
};
