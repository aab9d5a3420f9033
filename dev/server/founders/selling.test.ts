/*
 * Checks that the founders' reports agree with one another, reading them through the app's own
 * request port as a signed-in founder. Each figure of a summary is set against the page that it
 * opens: sales by brand, visits by rep, a debt and a market class. The amounts come from the
 * sample data and are compared, not written out here.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { realReadPorts } from '@/core/feature/readPorts';
import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { parseSales } from '@/features/founders/reports/sales/parse';

import { signedInApp } from '../signedInApp';

let app: Awaited<ReturnType<typeof signedInApp>>;

beforeEach(async () => {
  // The signal and the session kind outlive a test because they belong to their modules, so
  // `afterEach` has to put both back.
  bootDecided.fire();
  setGraceSessionKind('card');
  app = await signedInApp(1090);
});
afterEach(async () => {
  await app.stop();
  setGraceSessionKind('legacy');
  bootDecided.reset();
  vi.restoreAllMocks();
});

// eslint-disable-next-line typescript/no-explicit-any
const get = (path: string): Promise<any> => realReadPorts.request('GET', `/founders/${path}`);

test('a row, what it opens and the list of reports have the same figures', async () => {
  const period = 'period=last_month';
  const [hub, body] = [await get(`reports?${period}`), await get(`reports/sales?${period}&store=20`)];
  const sales = parseSales(body)!;
  const brands = sales.brands!.rows;
  const total = brands.reduce((sum, { iqd }) => sum + iqd, 0);
  // The brands were asked for with `store=20`, so their sum has to equal that store's total alone.
  expect(total).toBe(sales.stores['20']?.total_iqd);
  const headline = hub.reports.find(({ key }: { key: string }) => key === 'sales').headline;
  expect([headline.store20_iqd, headline.store10_iqd]).toEqual([total, sales.stores['10']?.total_iqd]);
  const opened = await get(`drill/brand?brand_id=${brands[0]?.brand_id}&store=20&${period}`);
  expect(opened.total_iqd).toBe(brands[0]?.iqd);

  const field = await get(`reports/field?${period}`);
  // `Promise.all` keeps the order of `field.reps`, which lets the next check compare the
  // percentages by position.
  const visits = await Promise.all(field.reps.map(({ key }: { key: string }) => get(`drill/rep?rep=${key}&${period}`)));
  expect(visits.map(({ totals }) => totals.done_pct)).toEqual(
    field.reps.map((rep: { done_pct: number }) => rep.done_pct),
  );
  expect(visits.reduce((sum, { totals }) => sum + totals.done, 0)).toBe(field.visits.done);

  const [debtor] = (await get('reports/debts')).chase;
  const owed = await get(`drill/debt?customer=${debtor.cust_acc}&store=${debtor.store}`);
  expect(owed.overdue_iqd).toBe(debtor.amount_iqd);

  const market = await get('reports/market?province=Basra');
  // A share of null or 0 is passed over, so the class that is opened has a product to add up.
  const ours = market.rows.find((row: { our_share_pct: number | null }) => row.our_share_pct);
  const products = await get(`reports/market/class/${ours.class_code}?province=Basra`);
  const share = products.rows.reduce(
    (sum: number, row: { is_ours: boolean; share_pct: number }) => sum + (row.is_ours ? row.share_pct : 0),
    0,
  );
  // With 0 digits the two may differ by less than 0.5, which leaves room for rounded shares: 12.3
  // against 12.7 passes.
  expect(share).toBeCloseTo(ours.our_share_pct, 0);
});
