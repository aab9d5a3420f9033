import { expect, onTestFinished, test } from 'vitest';

import { startServer } from '../../createServer';
import { idOf } from '../../people';
import { testPhone } from '../../testPhone';

test('a leader sees the team’s day and writes none of it; nobody else sees it', async () => {
  const server = await startServer();
  onTestFinished(server.close);
  const ask = async (who: string, path: string, method = 'GET', body?: object) => {
    const { status, text } = await testPhone(server, who).ask(method, path, body, { prefer: 'return=representation' });
    return status < 300 ? (JSON.parse(text) as { items: { employee_id: string }[] }) : status;
  };
  const { items } = (await ask('1002', '/field/team-today')) as { items: { employee_id: string }[] };
  const member = (no: number) => items.find(({ employee_id }) => employee_id === idOf(no));
  expect([1003, 1007, 1008, 1062].map(member)).toMatchObject([
    { started_at: null, missed: 1 },
    { ended_at: null, visits_app: 3, flagged: 1, missed: 2 },
    { started_at: null, visits_repzo: 2 },
    undefined,
  ]);
  const missed = `/field/plan/missed?employee_id=${idOf(1007)}`;
  const visit = '/rest/v1/crm_visits?id=eq.v-1007-1';
  expect(await ask('1002', missed)).toMatchObject({ items: { length: 2 } });
  expect([await ask('1004', missed), await ask('1003', '/field/team-today'), await ask('1011', '/field/day')]).toEqual([
    403, 403, 403,
  ]);
  expect([await ask('1002', visit), await ask('1003', visit)]).toMatchObject([{ length: 1 }, []]);
  expect(await ask('1002', visit, 'PATCH', { notes: 'x' })).toEqual([]);
});
