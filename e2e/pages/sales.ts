import type { State } from '../../dev/server/area';
import { invoicesOf } from '../../dev/server/company/ledger';
import { idOf } from '../../dev/server/people';
import { monthAt } from '../../dev/server/sampleTime';
import { type AreaPages, byRole } from '../areaPages';

const [LAYLA, OMAR, SARA, ZAINAB, DUAA, NOOR, DINA, HUDA] = [1001, 1002, 1003, 1004, 1009, 1011, 1025, 1030];
const ERP_TABS = ['sku', 'province', 'returns', 'salesmen', 'customers', 'stock'].map((tab) => `/erp?tab=${tab}`);
const ERP_DRILLS = ['/erp/product/CARD-10?title=Cardeva%2010', '/erp/province/BG?title=Baghdad'];
const CHANNEL_TABS = ['reps', 'products', 'regions', 'pharmacies'].map((tab) => `/sales?tab=${tab}`);
const PLAIN_DRILLS = ['/sales/product/CARD-10', '/sales/region/BG', '/sales/late-cancellations'];
const STOCK = [
  '/supplier-stock',
  '/supplier-stock/alerts',
  '/supplier-stock/product/GAST-SUSP?brand_id=b-gastera',
  '/supplier-stock/supplier/dijla?brand_id=b-gastera&view=shortage',
];

function channelDrills(state: State): string[] {
  const [order] = invoicesOf(state, { source: 'channel', months: [monthAt(state, -1)], sellers: [idOf(SARA)] });
  const drills = [
    `rep/${idOf(SARA)}`,
    `rep/${idOf(DUAA)}`,
    'product/CARD-10',
    'region/BG',
    `pharmacy/${order?.customer}`,
  ];
  return drills.map((drill) => `/sales/bi/${drill}`);
}

export const pages: AreaPages = {
  people: [LAYLA, OMAR, SARA, ZAINAB, DINA, HUDA],
  // only sessions of the older sign-in stay on these
  noPage: ['/my-sales', '/my-sales/alpha', '/sales/delegate/[name]'],
  of(state, person) {
    const own: Record<number, () => string[]> = {
      [LAYLA]: () => [
        '/erp',
        ...ERP_TABS,
        ...ERP_DRILLS,
        '/sales',
        ...CHANNEL_TABS,
        ...channelDrills(state),
        ...PLAIN_DRILLS,
        '/sales/depots',
        '/sales/depots/dijla',
        '/reports/compare',
      ],
      [OMAR]: () => ['/erp', '/sales', '/sales?tab=reps', ...PLAIN_DRILLS],
      [SARA]: () => ['/sales', '/outside-invoices', ...STOCK],
      [ZAINAB]: () => ['/erp', '/sales', `/sales/rep/${idOf(NOOR)}`],
      [DINA]: () => ['/erp', '/erp?tab=sku', ...ERP_DRILLS.slice(1)],
      [HUDA]: () => ['/erp'],
    };
    return byRole(person, ...(own[person.no]?.() ?? []));
  },
};
