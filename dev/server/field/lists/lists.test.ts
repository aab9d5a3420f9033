import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';

import { clientIdOf } from '../../company/clientId';
import { type Server, startServer } from '../../createServer';
import { idOf } from '../../people';
import { testPhone } from '../../testPhone';

let server: Server;
beforeAll(async () => void (server = await startServer()));
beforeEach(() => void server.controls.reset());
afterAll(async () => server.close());

interface Answer {
  readonly total: number;
  readonly changed: number;
  readonly counts: Readonly<Record<string, number>>;
  readonly items: readonly { readonly id: number; readonly client_id: string }[];
  readonly can_decide: boolean;
}

async function ask(who: number, path: string, body?: object) {
  const answer = await testPhone(server, who).ask(
    body ? 'POST' : 'GET',
    `/field/${path}`,
    body && JSON.stringify(body),
  );
  return { ...(answer.body as unknown as Answer), status: answer.status };
}
const [SARA, RUSUL, ALI, AHMED] = [1003, 1061, 1007, 1062].map(idOf);

test('a moved list leaves its old holder, a copied one does not, and the holder’s own list follows', async () => {
  const sizes = async () =>
    Promise.all([1003, 1061].map(async (who) => (await ask(who, 'my-list')).counts['all'] as number));
  const [sara = 0, rusul = 0] = await sizes();
  await ask(1001, 'client-lists/move', { from: SARA, to: RUSUL, mode: 'main', keep_source: true });
  const [kept, more = 0] = await sizes();
  expect([kept, more > rusul]).toEqual([sara, true]);
  await ask(1001, 'client-lists/move', { from: SARA, to: RUSUL, mode: 'all', keep_source: false });
  expect((await sizes())[0]).toBe(0);
  const added = await ask(1001, 'client-lists/assign', {
    employee_id: SARA,
    action: 'add',
    client_ids: [21, 22, 22].map(clientIdOf),
  });
  expect([added.changed, (await sizes())[0]]).toEqual([2, 2]);
});

test.each([
  [1002, 'client-lists/move', { from: SARA, to: ALI }, 403],
  [1002, 'client-lists/assign', { employee_id: SARA, action: 'remove', client_ids: [] }, 403],
  [1001, 'client-lists/move', { from: SARA, to: SARA }, 422],
  [1003, `client-lists/reps/${ALI}`, undefined, 404],
  [1002, `client-lists/reps/${AHMED}`, undefined, 404],
  [1002, `client-lists/reps/${SARA}`, undefined, 200],
])('%i asks for %s with %o: %i', async (who, path, body, status) =>
  expect((await ask(who, path, body)).status).toBe(status),
);

test('a waiting client is decided by its number, and counts once', async () => {
  const waiting = await ask(1002, `assignments/waiting?employee_id=${ALI}`);
  expect([waiting.total, waiting.can_decide]).toEqual([1, true]);
  const decision = { action: 'approve', ids: waiting.items.map(({ id }) => id) };
  const changed = [await ask(1002, 'assignments/decide', decision), await ask(1002, 'assignments/decide', decision)];
  expect(changed.map((answer) => answer.changed)).toEqual([1, 0]);
  expect((await ask(1002, `assignments/waiting?employee_id=${ALI}`)).total).toBe(0);
});
