import { beforeAll, expect, test } from 'vitest';

import { parseWith } from '@/core/feature/schema';
import { addDays } from '@/core/format/days';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { NOTHING_SERVED } from '../../capabilities';
import { salesLinks } from '../../salesLinks';
import { english, iqd } from '../../testing/december';
import { SupplierStockSchema, SupplierStockSupplierSchema, VendaroAlertsSchema } from '../data/stockSchemas';
import { supplierStockVM } from './stockVMs';
import { expiryChips, vendaroAlertsVM } from './vendaroAlertsVM';

beforeAll(() => lendTexts());

const listOf = (body: object, money = false) =>
  supplierStockVM(english(), SupplierStockSchema.parse({ data_age: {}, ...body }), {
    money,
    links: salesLinks(NOTHING_SERVED),
  });
const alerts = [{ kind: 'out' }, { kind: 'odd' }];

test.each([
  [{ alerts, alerts_total: 9 }, ['alerts:h', 'alerts:out:::0', 'capped']],
  [{ alerts, alerts_total: 9, suppliers: [] }, ['alerts:h', 'alerts:none']],
  [{ alerts, data_age: { state: 'never' } }, ['never']],
  [
    { view: 'overstock', data_age: { state: 'delayed', vendaro_as_of: '2026-12-10T00:00:00Z' } },
    ['fresh', 'age', 'none'],
  ],
])('%j lists %j', (body, keys) => expect(listOf(body).map(({ key }) => key)).toEqual(keys));

const alertsOf = (money_visible: boolean, money: boolean) => {
  const expiring = [{ item_id: 'a', value: iqd(4) }];
  return vendaroAlertsVM(
    english(),
    VendaroAlertsSchema.parse({ running_out: [], expiring, offers: [], money_visible }),
    { money },
  );
};

test.each([
  ['overstock', (money: boolean) => listOf({ view: 'overstock', overstock: [{ value: iqd(4) }] }, money)],
  ['a top-up', (money: boolean) => listOf({ topup: { pieces: 5, value: iqd(4) } }, money)],
  ['an expiring product', (money: boolean) => alertsOf(true, money)],
  ['one whose values are withheld', (money: boolean) => alertsOf(money, true)],
])('the value of %s is only for those who may see it', (_, list) =>
  expect([true, false].map((money) => JSON.stringify(list(money)).includes('IQD'))).toEqual([true, false]),
);

test('the rows of a supplier are told apart by their kind', () =>
  expect(
    SupplierStockSupplierSchema.parse({ rows: [{ kind: 'low', sku_code: 'a' }, { sku_code: 'b' }] }),
  ).toMatchObject({ alerts: [{ sku_code: 'a' }], overstock: [{ sku_code: 'b' }] }));

test('an alerts answer without its lists is unreadable, and not empty', () =>
  expect(
    [{}, { running_out: 'x', expiring: [], offers: [] }, { hidden: true }].map(
      (body) => parseWith(VendaroAlertsSchema, body) !== null,
    ),
  ).toEqual([false, false, true]));

test('expiry bands', () =>
  expect([-1, 92, 93, 183, 184].map((days) => expiryChips(english(), addDays('2026-12-15', days))[0]?.text)).toEqual([
    'Expired',
    'Within 3 months',
    'Within 6 months',
    'Within 6 months',
    undefined,
  ]));
