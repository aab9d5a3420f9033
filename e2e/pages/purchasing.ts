import { type AreaPages, once, type Visit } from '../areaPages';

const ZAID = 1070;

const WORK = once(
  ...['today', 'tasks', 'orders', 'permits', 'registration', 'files', 'notify', 'connect'].map((name) => `/po/${name}`),
  ...['stuck', 'sea', 'cancelled'].map((name) => `/po/order/po-${name}`),
  ...['new', 't-insurance', 't-register', 't-lab-lab'].map((id) => `/po/task/${id}`),
  '/po/permit/DERM-15',
);
const OWNERS: Visit[] = [
  ['/po/today', '/po/today owner'],
  ...once('/po/approval/ap-t-pay-pay_1', '/po/approval/ap-t-stuck-pay_2', '/po/invoice/po-invoice?n=1'),
];

export const pages: AreaPages = {
  people: [1000, ZAID],
  mayRefuse: ['/po/home'], // an employee who has not linked yet
  of: (_, { no }) => (no === ZAID ? [['/', '/ work only'], ...WORK] : OWNERS),
  noPage: ['/po/owner'],
};
