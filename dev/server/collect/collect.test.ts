import { afterAll, beforeAll, expect, test } from 'vitest';

import { type Server, startServer } from '../createServer';
import { dayAt } from '../sampleTime';
import { testPhone } from '../testPhone';

let server: Server;
beforeAll(async () => void (server = await startServer()));
afterAll(() => server.close());

const ACCOUNT = '/collect/accounts/41020';
async function as<Body = Record<string, number>>(employee: number, path: string, body?: object) {
  const answer = await testPhone(server, employee).ask(body ? 'POST' : 'GET', path, body);
  return { status: answer.status, ...(answer.body as Body) };
}
const invoicesOf = async () =>
  (await as<{ invoices: { key: string; remaining_iqd: number }[] }>(1040, ACCOUNT)).invoices;

test('a receipt is filed once, lowers the debt by its total, and counts as collected without its discount', async () => {
  const today = dayAt({ now: Date.now });
  async function figures() {
    const home = await as<{ open_iqd: number; collected_today_iqd: number }>(1040, '/collect/home');
    const { members } = await as<{ members: { alpha_paid_iqd: number }[] }>(
      1001,
      `/collect/team/collected?from=${today}&to=${today}`,
    );
    const { accounts } = await as<{ accounts: { open_iqd: number }[] }>(1040, '/collect/accounts');
    expect(accounts.reduce((sum, { open_iqd }) => sum + open_iqd, 0)).toBe(home.open_iqd);
    expect(members[0]?.alpha_paid_iqd).toBe(home.collected_today_iqd);
    return [home.open_iqd, home.collected_today_iqd] as const;
  }
  const [[owed, collected], [invoice]] = [await figures(), await invoicesOf()];
  const body = {
    client_ref: 'r',
    cust_acc: '41020',
    items: [{ key: invoice?.key, amount: 1000 }],
    discount: 25,
    received: 975,
  };
  expect((await as(1040, '/collect/receipts', { ...body, discount: 1000, received: 0 })).status).toBe(422);
  expect(await as(1040, '/collect/receipts', body)).toEqual(
    await as(1040, '/collect/receipts', { ...body, received: 1 }),
  );
  expect(await figures()).toEqual([owed - 1000, collected + 975]);
}, 30_000);

test('cash that was claimed is neither claimed nor collected again, and a receipt is nobody else’s', async () => {
  const [paid, claimed] = await invoicesOf();
  const claim = async (amount: number) => (await as(1040, '/collect/claims', { key: claimed?.key, amount })).status;
  const owed = claimed?.remaining_iqd ?? 0;
  expect([await claim(owed + 1), await claim(owed - 5), await claim(6)]).toEqual([422, 200, 422]);
  const pay = (key: string | undefined, amount: number) =>
    as<{ receipt: { id: number } }>(1040, '/collect/receipts', {
      client_ref: `${key}-${amount}`,
      cust_acc: '41020',
      items: [{ key, amount }],
      discount: 0,
      received: amount,
    });
  expect((await pay(claimed?.key, 6)).status).toBe(409);
  const path = `/collect/receipts/${(await pay(paid?.key, 5)).receipt.id}`;
  const answers = await Promise.all([1040, 1041, 1003].map((employee) => as(employee, path)));
  expect(answers.map(({ status }) => status)).toEqual([200, 404, 403]);
}, 30_000);

test('a request is refused when it is too much or comes twice, and is decided once', async () => {
  const key = (await invoicesOf())[0]?.key;
  const tooMany = { client_ref: 'a', key, lines: [{ item_no: 'CARD-5', batch: '', pieces: 1e9 }] };
  expect((await as(1040, '/collect/returns', tooMany)).status).toBe(422);
  const report = (client_ref: string) =>
    as<{ report: { id: number } }>(1040, '/collect/reports', { client_ref, key, reason: 'closed' });
  const decide = `/collect/reports/${(await report('b')).report.id}/decide`;
  expect((await report('c')).status).toBe(409);
  const statusOf = async (employee: number) => (await as(employee, decide, { action: 'handle' })).status;
  expect([await statusOf(1040), await statusOf(1001), await statusOf(1001)]).toEqual([403, 200, 409]);
}, 30_000);

test('an account is only there for its collector and those who see the debts', async () => {
  const answers = await Promise.all([1040, 1041, 1030, 1003].map((employee) => as(employee, ACCOUNT)));
  expect(answers.map(({ status }) => status)).toEqual([200, 404, 200, 403]);
}, 30_000);
