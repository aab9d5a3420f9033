/*
 * Tests the phone's planned visits, day plan and outbox against the dev server, with both ends
 * running in one process. A test changes entries on the phone, makes chosen requests fail or cuts
 * the connection, lets the outbox run, and then compares the local list with the rows on the
 * server. The clock stands at 2026-04-06 and moves by `pass` alone, so ages and dates can be given
 * exactly.
 */
import { expect, test } from 'vitest';

import { useAuthStore } from '@/core/session/sessionStore';
import { queryClient } from '@/core/storage/queryCache';
import { updateOutboxStatus } from '@/core/sync/outbox/outbox';
import { syncNow } from '@/core/sync/syncEngine';
import { readRows } from '@/features/field/base/hosted';
import { localDateStr } from '@/features/field/base/localDays';
import { sendOrQueue } from '@/features/field/base/sendOrQueue';
import { fetchDayPlan } from '@/features/field/workday/dayPlan';
import {
  addPlannedVisitsLocal,
  adoptServerPlan,
  adoptServerPlannedRow,
  deletePlannedVisitLocal,
  getLocalPlannedVisit,
  listLocalPlannedVisits,
  pruneOldPlannedVisits,
  type ServerPlannedRow,
  updatePlannedVisitLocal,
} from '@/features/field/workday/plannedVisits';
import { endVisit } from '@/features/field/workday/visit/endVisit';
import { startVisit } from '@/features/field/workday/visit/startVisit';

import { clientIdOf } from '../../company/clientId';
import { fieldPhone, SARA } from './fieldPhone';

/**
 * Called at the top level because it registers the hooks that start and stop a server around each
 * test. For the same reason `controls` is a function: the server behind it changes.
 */
const { controls, makePending, pass, send, sendAll, setOnline, unsent } = fieldPhone();
/**
 * Two weeks after the day on the phone's clock, so these entries stay out of today's plan.
 */
const DAY = '2026-04-20';
const entry = (no: number, date = DAY) => ({ client: { id: clientIdOf(no) }, date, source: 'manual' });
/**
 * Throws when the phone has no entry for the client, which also happens after its deletion.
 */
const localId = (no: number) => listLocalPlannedVisits().find(({ data }) => data.client_id === clientIdOf(no))!.id;
const onServer = async (filter = `eq.${DAY}`) =>
  (await readRows('crm_planned_visits', { planned_date: filter })) as unknown as ServerPlannedRow[];

test('planned visits arrive in the order of their changes, also when the first has to be tried again', async () => {
  await setOnline(false);
  // Four entries, but the second for client 22 on the same day is not added again.
  expect(addPlannedVisitsLocal([entry(22), entry(22), entry(23), entry(27)])).toBe(3);
  deletePlannedVisitLocal(localId(22));
  updatePlannedVisitLocal(localId(23), { status: 'moved' });
  await setOnline(true);
  controls().fail({ path: '/rest/v1/crm_planned_visits', method: 'POST', status: 500 });
  // `skip: 1` passes over the POST that gets the 500, so this one hits the next.
  controls().fail({ path: '/rest/v1/crm_planned_visits', method: 'POST', drop: 'after', skip: 1 });
  await sendAll();
  // The lists must have the same length, so this also shows that client 22 is gone and that the
  // repeated POSTs left no second row.
  expect(await onServer()).toMatchObject([{ status: 'moved' }, { client_id: clientIdOf(27), rep_id: SARA }]);
  expect(listLocalPlannedVisits().map(({ sync_status }) => sync_status)).toEqual(['synced', 'synced']);

  // 44 days after 2026-04-06 is 05-20, when the entries of 04-20 are 30 days old and still kept.
  // One day more makes them 31 days old, and they go.
  pass(44 * 24 * 60);
  pruneOldPlannedVisits();
  expect(listLocalPlannedVisits()).toHaveLength(2);
  pass(24 * 60);
  pruneOldPlannedVisits();
  expect(listLocalPlannedVisits()).toEqual([]);
});

test('the entries of a new client wait for it, a deletion too, and hold up no others', async () => {
  const creation = makePending(clientIdOf(22));
  addPlannedVisitsLocal([entry(22), entry(23)]);
  deletePlannedVisitLocal(localId(22));
  await syncNow();
  // Client 23 was added after the waiting entry and still gets through.
  expect(await onServer()).toMatchObject([{ client_id: clientIdOf(23) }]);
  updateOutboxStatus(creation, 'done');
  await sendAll();
  // The empty second list shows that the addition and the deletion of client 22 have both left the
  // outbox.
  expect([await onServer(), unsent()]).toMatchObject([[{ client_id: clientIdOf(23) }], []]);
});

test('the server’s entry is sent once its last change is, and does not come back while its deletion waits', async () => {
  const [row] = await onServer('eq.2026-04-06');
  const id = adoptServerPlannedRow(row!);
  // The first PATCH, with the status, goes through; the second, with the date, fails.
  controls().fail({ path: '/rest/v1/crm_planned_visits', method: 'PATCH', status: 500, skip: 1 });
  updatePlannedVisitLocal(id, { status: 'moved' });
  updatePlannedVisitLocal(id, { planned_date: DAY });
  await syncNow();
  // The row read before the changes comes in again here and must not overwrite the date that is
  // still unsent.
  adoptServerPlannedRow(row!);
  expect(getLocalPlannedVisit(id)).toMatchObject({ sync_status: 'pending', data: { planned_date: DAY } });
  await sendAll();
  expect(getLocalPlannedVisit(id)?.sync_status).toBe('synced');

  deletePlannedVisitLocal(id);
  adoptServerPlannedRow(row!);
  expect(listLocalPlannedVisits()).toEqual([]);
  await sendAll();
  // The entry was moved to `DAY` above, so this is the date under which it would still be found.
  expect(await onServer()).toEqual([]);
});

test('today’s plan has every reason, and a visit makes its row done', async () => {
  const { items } = await fetchDayPlan(SARA, '?near=33.312,44.365');
  // Seven is the number of reasons that `reasonsOf` can give, so a reason that the sample data no
  // longer produces fails here.
  expect(new Set(items.map(({ reason }) => reason)).size).toBe(7);
  // The one row without a distance is the client without a pin whom the samples plan for today.
  expect([items.length, items.filter(({ distance_m }) => distance_m === null).length]).toEqual([9, 1]);
  // Sara's sample reminder for client 23 is for today, and picks of today are added first.
  expect(items[0]).toMatchObject({ client_id: clientIdOf(23), done: false });

  addPlannedVisitsLocal([entry(23, localDateStr())]);
  await send(endVisit(await startVisit({ client: { id: clientIdOf(23) } })));
  await sendAll();
  expect(getLocalPlannedVisit(localId(23))).toMatchObject({ sync_status: 'synced', data: { status: 'done' } });
  // The same clients in the same order, with the first one done: visits of today do not change the
  // reasons.
  const after = await fetchDayPlan(SARA, '');
  expect(after.items.map(({ client_id, done }) => [client_id, done])).toEqual(
    items.map(({ client_id }, at) => [client_id, at === 0]),
  );
});

test('an entry that the phone did not have when its visit ended is done once it has come', async () => {
  const [row] = await onServer('eq.2026-04-06');
  await send(endVisit(await startVisit({ client: { id: row!.client_id! } })));
  await sendAll();
  // The visit alone leaves the server's entry as it was; the phone marks it once it has adopted
  // the row.
  expect((await onServer('eq.2026-04-06'))[0]?.status).toBe('planned');
  adoptServerPlan([row!], []);
  await sendAll();
  expect((await onServer('eq.2026-04-06'))[0]).toMatchObject({ status: 'done', visit_id: expect.any(String) });
});

test('a busy server gives the newest plan of today; a refusal and yesterday’s plan give none', async () => {
  const keep = (near: string, date: string, items: string[]) => {
    // The clock does not run by itself, so without this step the kept plans would all be equally
    // old and none the newest.
    queryClient.setQueryData(['field-plan', SARA, near], { date, items });
    pass(1);
  };
  // The first two requests get the 500 and the third the 403. The first finds only yesterday's
  // plan and fails, the second falls back on today's, and the third fails although that plan is
  // still there.
  controls().fail({ path: '/field/plan', status: 500, times: 2 });
  controls().fail({ path: '/field/plan', status: 403, skip: 2 });
  keep('', '2026-04-05', []);
  await expect(fetchDayPlan(SARA, '')).rejects.toThrow('http_500');
  keep('?a', '2026-04-06', ['older']);
  keep('?b', '2026-04-06', ['newer']);
  expect((await fetchDayPlan(SARA, '')).items).toEqual(['newer']);
  await expect(fetchDayPlan(SARA, '')).rejects.toThrow('http_403');
});

test('a write goes at once, or queues behind a lost one of the same thing and behind a new client', async () => {
  const edit = async (to: string, clientId?: string) => {
    const road = sendOrQueue(
      (path, body) => ({ entity: 'test', operation: 'crm_bff_post', payload: { path, body } }),
      clientId,
    );
    return road.via('POST', to, { action: 'add', client_id: clientIdOf(22) });
  };
  const queued = { kind: 'ok', body: { op: { status: 'pending' } } };
  expect(await edit('/field/plan/edit')).toEqual({ kind: 'ok', body: {} });
  // The body has no `pings`, so the server refuses it. A refusal is handed back and not queued.
  expect(await edit('/field/pings')).toMatchObject({ status: 422, code: 'validation_failed' });
  const creation = makePending('new');
  expect(await edit('/field/plan/edit', 'new')).toMatchObject({ body: { op: { depends_on: [creation] } } });
  // The connection works, but the row before it for the same path is still waiting, so this one
  // lines up behind it.
  expect(await edit('/field/plan/edit')).toMatchObject(queued);
  await setOnline(false);
  expect(await edit('/field/other')).toMatchObject(queued);

  // Not awaited, so that the session changes while the write is under way. The rows are counted
  // before it can settle.
  const [late, rows] = [edit('/field/third'), unsent().length];
  useAuthStore.setState(({ sessionGen }) => ({ sessionGen: sessionGen + 1 }));
  await expect(late).rejects.toThrow('session_changed'); // the queue is somebody else's now
  expect(unsent()).toHaveLength(rows);
});
