import { type AreaPages, byRole, once } from '../areaPages';

const [LAYLA, OMAR, ZAINAB, DINA, HUDA] = [1001, 1002, 1004, 1025, 1030];
const TABS = ['sku', 'province', 'returns', 'salesmen', 'customers', 'stock'].map((tab) => `/erp?tab=${tab}`);
const DRILLS = ['/erp/product/CARD-10?title=Cardeva%2010', '/erp/province/BG?title=Baghdad'];

export const pages: AreaPages = {
  people: [LAYLA, OMAR, ZAINAB, DINA, HUDA],
  of: (_state, person) => [
    ...byRole(person, '/erp', ...(person.no === DINA ? ['/erp?tab=sku', ...DRILLS.slice(1)] : [])),
    ...(person.no === LAYLA ? once(...TABS, ...DRILLS) : []),
  ],
};
