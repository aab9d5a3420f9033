/*
 * Runs the client routes through a real server, as different employees. The first two tests follow
 * decisions from the waiting list to the card and the directory, and the last one checks who is
 * refused what. They build on the sample data, so changing a sample can break the numbers here.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';

import type { Json } from '../../area';
import { clientIdOf } from '../../company/clientId';
import { type Server, startServer } from '../../createServer';
import { testPhone } from '../../testPhone';

let server: Server;
// Each test gets its own server, because the decisions made in one would change the lists that
// another counts.
beforeEach(async () => void (server = await startServer()));
afterEach(() => server.close());

/**
 * A body makes it a POST, none a GET. The status is put beside the fields of the reply, so a test
 * can check both at once.
 */
async function call(who: number, path: string, body?: Json) {
  const { status, text } = await testPhone(server, who).ask(body ? 'POST' : 'GET', `/field/${path}`, body);
  return { http: status, ...JSON.parse(text) } as Json &
    Record<'waiting' | 'waiting_clients' | 'items' | 'rows' | 'mine', Json[]>;
}

test('five things wait for Omar, and an approved pin reaches the card and the directory', async () => {
  const [changes, areas] = [await call(1002, 'client-changes'), await call(1002, 'area-requests')];
  expect([changes.waiting.length, areas.items.length]).toEqual([3, 1]);
  expect(changes.waiting_clients).toMatchObject([{ client_id: clientIdOf(28), similar: [{ id: clientIdOf(30) }] }]);
  // Taken before any decision, so that the later call returns only what the decisions changed.
  const { cursor } = await call(1003, 'client-directory');

  const approve = async (who: number) =>
    (await call(who, 'client-changes/cc-1003-27/decide', { decision: 'approve' })).http;
  // The order matters: two people without the right change nothing, the third call approves, and
  // the same call again finds the request decided.
  expect([await approve(1003), await approve(1004), await approve(1002), await approve(1002)]).toEqual([
    403, 403, 200, 409,
  ]);
  expect(await call(1003, `my-clients/${clientIdOf(27)}`)).toMatchObject({ lat: 33.3181, location_status: 'verified' });
  // Three became one: the approved move also closed the other proposed pin for the same client.
  // The request for a phone number remains.
  expect((await call(1002, 'client-changes')).waiting).toHaveLength(1);

  await call(1002, 'assignments/decide', { action: 'link_existing', ids: ['a-1007-28'], twin_id: clientIdOf(30) });
  const { rows, gone } = await call(1003, `client-directory?since=${String(cursor)}`);
  // The moved client comes as a row. The one linked to its twin is listed as gone.
  expect([rows.map((row) => row[0]), gone]).toEqual([[clientIdOf(27)], [clientIdOf(28)]]);
  // The old id still leads to a card, now that of the twin.
  expect(await call(1007, `my-clients/${clientIdOf(28)}`)).toMatchObject({ id: clientIdOf(30), list_status: 'mine' });
});

test('a request stands beside what the client has now, also after another one was approved', async () => {
  const client = clientIdOf(22);
  // Filed while the sample request for the same client is still open, so two different numbers
  // wait.
  await call(1003, `clients/${client}/change`, { client_uuid: 'c1', changes: { phone: '07801000923' } });
  await call(1002, 'client-changes/cc-1003-22/decide', { decision: 'approve' });
  const left = (await call(1002, 'client-changes')).waiting.find(({ client_id: id }) => id === client);
  // The number that was just approved, not the one the client had when this request was filed.
  expect(left?.['old']).toEqual({ phone: '+9647801000922' });
});

test('rights: field work, pharmacies, spending, three links', async () => {
  const maha = `clients/${clientIdOf(23)}`;
  const refused = [
    await call(1011, 'offline-pack'),
    await call(1061, 'easy-orders'),
    await call(1003, 'area-requests'),
  ];
  expect(refused.map(({ http }) => http)).toEqual([403, 403, 403]);
  expect((await call(1007, 'easy-orders'))['pharmacies']).not.toEqual([]);
  expect([(await call(1002, `${maha}/profile`))['spent'], (await call(1001, `${maha}/profile`))['spent']]).toEqual([
    null,
    expect.any(Object),
  ]);
  // The client already has three links, so one more is refused as a conflict.
  const fourth = await call(1003, `${maha}/links`, { pharmacy_id: clientIdOf(21), on: true });
  expect(fourth).toMatchObject({ http: 409, details: { state: 'max_3' } });
});
