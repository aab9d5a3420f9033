/*
 * Asks a running server for the founders' stock, debt, order and flag pages and compares them with
 * the alerts, accounts and visit lists that hold the same facts. All the tests share one server,
 * and the last one changes its state by fining a visit, so a test added after it finds one flagged
 * visit fewer.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';

import { allAccounts, owedOn } from '../collect/accounts';
import { sum } from '../company/by';
import { type Server, startServer } from '../createServer';
import { idOf } from '../people';
import { testPhone } from '../testPhone';

let server: Server;
beforeAll(async () => {
  // A fixed clock keeps periods such as `last_month` and `last_7_days` on the same days in every
  // run.
  server = await startServer({ now: () => Date.parse('2026-03-12T10:00+03:00') });
});
afterAll(() => server.close());

// eslint-disable-next-line typescript/no-explicit-any
const get = async (path: string, employee = 1090): Promise<any> =>
  JSON.parse((await testPhone(server, employee).ask('GET', path)).text);

test('stock runs out as on the board, and the debts are those of the collections', async () => {
  // An alert may have been hidden from the board while its stock still runs out, so both lists are
  // needed to match the report.
  const [report, open, hidden] = [
    await get('/founders/reports/stock'),
    await get('/founders/today'),
    await get('/founders/alerts?state=hidden'),
  ];
  const alerts = (kind: string) =>
    new Set([...open.alerts, ...hidden.alerts].flatMap((alert) => (alert.kind === kind ? [alert.id] : [])));
  const { runout, expiry } = report;
  expect(new Set(runout.map((item: { item_no: string }) => `stock-${item.item_no}`))).toEqual(alerts('stock_runout'));
  expect(new Set(expiry.map(({ batch }: { batch: string }) => `batch-${batch}`))).toEqual(alerts('expiry_sellby'));

  const { stores, aging } = await get('/founders/reports/debts');
  // The total is taken from the accounts themselves, then compared with the two stores and again
  // with their age bands, so a debt left out of a band shows up.
  const owed = sum(allAccounts(server.state), (account) => owedOn(account.open));
  expect(stores[10].owed_iqd + stores[20].owed_iqd).toBe(owed);
  expect(
    sum(
      [10, 20].flatMap((store) => Object.values<number>(aging[store])),
      (band) => band,
    ),
  ).toBe(owed);
});

test('a top pharmacy has the orders that its page has', async () => {
  const { period, rows, lines_inline: isInline } = await get('/founders/reports/vendaro_top?period=last_month');
  const { pharmacy_key: key, customer_id: customer, value_iqd: value } = rows[0];
  const opened = await get(`/founders/drill/pharmacy?key=${key}&from=${period.from}&to=${period.to}`);
  expect([isInline, opened.totals.iqd]).toEqual([false, value]);
  const { lines } = await get(`/founders/reports/vendaro_top/lines?period=last_month&customer=${customer}`);
  // A cancelled line is listed but counts as 0, so the rest must add up to the value in the
  // ranking.
  expect(sum<{ total: number; cancelled: boolean }>(lines, (line) => (line.cancelled ? 0 : line.total))).toBe(value);
});

test('a fined visit is reviewed everywhere, and nobody fines it twice', async () => {
  const path = '/founders/reports/flagged?rule_code=SHORT_VISIT&period=last_7_days';
  const { total, visits } = await get(path);
  const { flag_id: id, version } = visits[0];
  const isOnPhone = () => server.state.collections.list('visit_flags', idOf(1002)).some((item) => item.id === id);
  expect(isOnPhone()).toBe(true);
  const fine = (employee: number, body: object) =>
    testPhone(server, employee).ask('POST', `/founders/flags/${id}/fine`, body);
  // The calls run one after another, as each `await` ends before the next starts. Employee 1002
  // gets 404, a version that is one too high gets 409, and the right version gets 204. The later
  // try by 1091 gets 409 because the fine is already there.
  const answers = [await fine(1002, {}), await fine(1090, { version: version + 1 }), await fine(1090, { version })];
  expect([...answers, await fine(1091, {})].map(({ status }) => status)).toEqual([404, 409, 204, 409]);
  expect([(await get(path)).total, isOnPhone()]).toEqual([total - 1, false]);
});
