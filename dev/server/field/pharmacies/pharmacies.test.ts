/*
 * Runs the pharmacy routes against a real server that all tests here share, asking as different
 * employees. Covered are paging against the summary, who is refused what, and that the phone's
 * field source drops the money from what it returns and stores.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';

import { fakeReadPorts } from '@/core/feature/testing/fakePorts';
import { createFieldSource } from '@/features/field/reading/fieldSource';

import { clientIdOf } from '../../company/clientId';
import { type Server, startServer } from '../../createServer';
import { type Who, idOf } from '../../people';
import { testPhone } from '../../testPhone';

let server: Server;
beforeAll(async () => void (server = await startServer()));
afterAll(async () => server.close());

interface Row {
  readonly pharmacy_id: string;
  readonly employee_id: string | null;
  readonly days_since_order: number;
  readonly pieces: number;
}
interface Answer {
  readonly linked: boolean;
  readonly rows: readonly Row[];
  readonly summary: Readonly<Record<string, unknown>>;
  readonly next_cursor: string | null;
}

/**
 * Hands back the status beside the body instead of throwing, so that refusals can be compared like
 * any other answer.
 */
const reader = (who: Who) => {
  const phone = testPhone(server, who);
  return async (path: string) => {
    const { status, body } = await phone.ask('GET', `/field/${path}`);
    return { ...(body as unknown as Answer), status };
  };
};

test('the pages of a list hold each row once, and as many as the summary says', async () => {
  const ask = reader(1001);
  const rows: Row[] = [];
  // The empty string is falsy and adds no `cursor` to the first request. Null, sent with the last
  // page, ends the loop.
  let cursor: string | null = '';
  while (cursor !== null) {
    const page: Answer = await ask(`pharmacies?status=quiet&limit=4${cursor && `&cursor=${cursor}`}`);
    rows.push(...page.rows);
    cursor = page.next_cursor;
  }
  const { summary } = await ask('pharmacies');
  // A pharmacy worked by two representatives has a row for each, so the key needs both ids. The
  // summary is asked without a status, since its counts don't depend on that filter.
  expect(new Set(rows.map((row) => `${row.pharmacy_id}:${row.employee_id}`)).size).toBe(summary['quiet']);
  expect(rows.every((row) => row.days_since_order >= 60)).toBe(true);
});

// Someone outside the scope gets 404, as if the thing didn't exist, while a view or cursor that
// can't be used gets 422. The same pharmacy is found by 1003 and not by 1008.
test.each([
  [1003, `pharmacies/${clientIdOf(22)}`, 200],
  [1008, `pharmacies/${clientIdOf(22)}`, 404],
  [1003, `pharmacies?employee_id=${idOf(1007)}`, 404],
  [1008, 'pharmacies?view=tags', 422],
  [1003, 'pharmacies?cursor=x', 422],
  [1011, 'pharmacies', 404],
  [1041, 'opportunities', 404],
])('%i asks for %s: %i', async (who, path, status) => expect((await reader(who)(path)).status).toBe(status));

test('the amounts that a supervisor is sent do not reach his phone', async () => {
  const path = `/field/pharmacies/${clientIdOf(22)}`;
  const phone = testPhone(server, 1002);
  const get = async (of: string): Promise<unknown> => (await phone.ask('GET', of)).body;
  // Shows first that the server does send the amount. Otherwise the last check would pass without
  // anything having been taken out.
  expect(await get(path)).toMatchObject({ net: { currency: 'IQD' } });
  const ports = fakeReadPorts({ body: await get('/bootstrap'), request: async (_, of) => get(of) });
  const outcome = await createFieldSource(ports).load(path);
  expect(outcome).toMatchObject({ kind: 'fresh', body: { pharmacy_id: clientIdOf(22) } });
  // The stored copy is checked as well as the outcome, because an amount left in the cache would
  // also have reached the phone.
  const stored = ports.readCached(ports.owner(), path);
  expect(stored).not.toBeNull();
  expect(JSON.stringify([outcome, stored])).not.toMatch(/currency|"net"/);
});
