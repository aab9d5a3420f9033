import type { State } from '../../dev/server/area';
import { type AreaPages, byRole, once } from '../areaPages';

const [LAYLA, OMAR, SARA, DINA] = [1001, 1002, 1003, 1025];
const FEED = ['/ego', '/ego/shares', '/ego/customers', '/ego/customer/TV55041020'];

export const pages: AreaPages = {
  people: [LAYLA, OMAR, SARA, DINA],
  // an order lies on the phone that made it, so its page has no address that could be listed
  noPage: ['/reports/job/[id]'],
  of(_state: State, person) {
    const own: Record<number, string[]> = {
      [LAYLA]: ['/reports', '/reports/new/vendaro', '/sales/insights', '/erp/insights'],
      [OMAR]: ['/reports', '/reports/new/vendaro_rep', '/sales/insights'],
      [SARA]: ['/reports'],
      [DINA]: ['/reports', '/reports/new/alpha', '/erp/insights'],
    };
    return [...byRole(person, ...(own[person.no] ?? [])), ...(person.no === DINA ? once(...FEED) : [])];
  },
};
