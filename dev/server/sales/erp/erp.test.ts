/*
 * Checks the ERP sales answers over HTTP against a real dev server. The tests cover three rules:
 * the lists agree with the total on the main screen, a role without money receives none, and
 * requests outside a person's rights or with a bad period are refused.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';

import { ErpSchema, TAB_SCHEMAS } from '@/features/sales/erp/data/erpSchemas';

import { sum } from '../../company/by';
import { startServer } from '../../createServer';
import { testPhone } from '../../testPhone';

/**
 * One server serves all tests, so the invoice posted below stays in its data for those that
 * follow.
 */
let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => void (server = await startServer()));
afterAll(() => server.close());

const get = (employee: number, path: string) => testPhone(server, employee).ask('GET', `/sales/erp${path}`);
/**
 * The clock is moved three hours ahead of UTC, so the year turns at midnight of UTC+3.
 */
const THIS_YEAR = `?bi=1&period=${new Date(Date.now() + 3 * 3_600_000).getUTCFullYear()}-YTD`;

/**
 * The main total comes first, then the sum of each tab's rows. A row without sales gives NaN while
 * a missing main total gives 0, so missing money cannot pass as agreement.
 */
async function totals(): Promise<number[]> {
  const tabs = (['monthly', 'sku', 'province', 'salesmen'] as const).map(async (tab) => {
    const { rows } = TAB_SCHEMAS[tab].parse((await get(1001, `/${tab}${THIS_YEAR}`)).body);
    return sum<(typeof rows)[number]>(rows, ({ sales }) => sales?.amount ?? Number.NaN);
  });
  return [ErpSchema.parse((await get(1001, THIS_YEAR)).body).totals.sales?.amount ?? 0, ...(await Promise.all(tabs))];
}

test('every list adds up to the hero, and an invoice moves them all by its amount', async () => {
  const before = await totals();
  // A Set of size 1 means that all five sums are the same.
  expect(new Set(before).size).toBe(1);
  await fetch(`${server.url}/__control/company/invoice`, {
    method: 'POST',
    body: JSON.stringify({ source: 'erp', lines: [{ sku: 'CARD-10', pieces: 100 }] }),
  });
  // 100 pieces add 900,000, so the product counts at 9,000 a piece.
  expect(await totals()).toEqual(before.map((amount) => amount + 900_000));
});

test('a supervisor is sent no money', async () => {
  const answers = await Promise.all(
    ['', ...Object.keys(TAB_SCHEMAS).map((tab) => `/${tab}`)].map((tab) => get(1002, tab + THIS_YEAR)),
  );
  expect(answers.map(({ status }) => status)).toEqual(answers.map(() => 200));
  // Searches the whole text of the answers, so money is found at whatever depth it sits.
  expect(JSON.stringify(answers.map(({ body }) => body))).not.toMatch(/IQD|"(achievement|share|growth|ly_growth)_pct"/);
});

// Each row holds the employee number, the path with its query, and the expected status.
test.each([
  [1050, '', 404],
  [1030, '/sku', 404],
  [1004, '/sku?bi=1', 404],
  [1002, '/budget', 404],
  [1004, '/sku?brand_id=b-cardeva', 403],
  [1001, '?period=2999-01', 422],
  [1001, '?months=2025-01,2024-12', 422],
])('%i is refused %s', async (employee, path, status) => expect((await get(employee, path)).status).toBe(status));
