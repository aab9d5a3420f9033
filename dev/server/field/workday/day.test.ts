import { expect, onTestFinished, test, vi } from 'vitest';

import { setEntitlements } from '@/core/session/entitlements';
import { useAuthStore } from '@/core/session/sessionStore';
import { signOut, whenLogoutSent } from '@/core/session/sign-out/signOut';
import { useVaultStatus } from '@/core/session/vaultStatus';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { notifyShredListeners } from '@/core/storage/accountSwitch';
import { listOutbox } from '@/core/sync/outbox/outbox';
import { resetFailedOutbox } from '@/core/sync/outbox/outboxUpkeep';
import { syncNow } from '@/core/sync/syncEngine';
import { cachedShift, fetchCurrentShift } from '@/features/field/workday/day/currentShift';
import { endDayCore } from '@/features/field/workday/day/endDay';
import {
  endShiftLocal,
  findLocalShift,
  getOpenLocalShift,
  NOWHERE,
  startShiftLocal,
} from '@/features/field/workday/day/localShifts';
import { startDay } from '@/features/field/workday/day/startDay';
import { maybeAutoEndDay, reconcileDayOnBoot } from '@/features/field/workday/dayAutoEnd';
import { writePlanOrder, readPlanOrder } from '@/features/field/workday/planOrder';
import {
  flushPendingPings,
  getPendingPings,
  recordEventPing,
  setPendingPings,
} from '@/features/field/workday/route/pings';
import { clearTrackedRep } from '@/features/field/workday/route/trackedRep';
import { startShiftTracking } from '@/features/field/workday/route/tracking';
import { endVisit } from '@/features/field/workday/visit/endVisit';
import { startVisit } from '@/features/field/workday/visit/startVisit';
import { setVisitTime } from '@/features/field/workday/visitTimes';
import { location } from '@/platform/location/location.node';
import { notifications } from '@/platform/notifications/notifications.node';

import { clientIdOf } from '../../company/clientId';
import type { WorkDay } from '../../company/records';
import { fieldPhone, SARA } from './fieldPhone';

const { control, controls, pass, send, sendAll, setOnline, unsent } = fieldPhone();
const endDay = (shiftId = cachedShift(SARA)!.id) => endDayCore({ repId: SARA, shiftId });
const days = () => control<WorkDay[]>('field/days', { from: '2026-04-06' });
const client = { id: clientIdOf(23) };

async function move(): Promise<void> {
  pass(5);
  await location.walk(300);
  pass(5);
}

test('two days begun offline arrive as two, with each point once, through refusals and lost answers', async () => {
  await setOnline(false);
  const first = await startDay();
  expect(await fetchCurrentShift(SARA)).toMatchObject({ id: first.id, pending_sync: true });
  await move();
  await endDay();
  expect(cachedShift(SARA)).toBeNull();
  await move(); // between the days: nobody's business
  const second = await startDay();
  expect(cachedShift(SARA)?.id).toBe(second.id);
  await move();

  await setOnline(true);
  for (const path of ['/field/day/start', '/field/day/end', '/field/pings']) {
    controls().fail({ path, status: 503, times: 2 });
    controls().fail({ path, drop: 'after', skip: 2 });
  }
  await endDay();
  await sendAll();
  for (let tries = 0; tries < 4; tries++) await flushPendingPings();

  expect((await days()).map(({ started_at, ended_at, route }) => [started_at, ended_at, route.length])).toEqual([
    ['2026-04-06T10:00:00.000Z', '2026-04-06T10:10:00.000Z', 3],
    ['2026-04-06T10:20:00.000Z', '2026-04-06T10:30:00.000Z', 3],
  ]);
  expect(await control('field/pings')).toHaveLength(6);
  expect([unsent(), getPendingPings()]).toEqual([[], []]);
  expect(await fetchCurrentShift(SARA)).toBeNull();
});

test('while the end of the first day is unsent the second shows, and its start waits', async () => {
  await startDay();
  await sendAll();
  pass(5);
  controls().fail({ path: '/field/day/end', status: 500, times: 0 });
  await endDay(getOpenLocalShift()!.id);
  expect(await fetchCurrentShift(SARA)).toBeNull();
  pass(5);
  const second = await startDay();
  await syncNow();
  expect(await fetchCurrentShift(SARA)).toMatchObject({ id: second.id, pending_sync: true });
  expect(unsent().map(({ operation }) => operation)).toEqual(['crm_end_shift', 'crm_start_shift']);
});

test('an end that was refused and comes back later does not close the next day', async () => {
  controls().fail({ path: '/field/day/end', status: 422 });
  const first = startShiftLocal(NOWHERE);
  pass(5);
  endShiftLocal(first.id, NOWHERE);
  pass(5);
  startShiftLocal(NOWHERE);
  await sendAll();
  expect(resetFailedOutbox()).toBe(1);
  await sendAll();
  expect(unsent()).toEqual([]);
  expect((await days()).at(-1)?.ended_at).toBeNull();
});

test('a day that was forgotten on one phone does not end the one that runs on another', async () => {
  await startDay();
  await sendAll();
  pass(22 * 60 + 30);
  const running = await control<WorkDay>('field/openDay');
  pass(1); // so that it began today in every zone
  expect(await maybeAutoEndDay()).toBe(true);
  await sendAll();
  expect([unsent(), (await days()).at(-1)]).toMatchObject([[], { id: running.id, ended_at: null }]);
  expect(await fetchCurrentShift(SARA)).toMatchObject({ id: running.id });
});

test('today begins at midnight in Baghdad, whatever zone the phone is set to', async () => {
  await setOnline(false);
  vi.setSystemTime('2026-04-06T20:50:00Z');
  const { id } = startShiftLocal(NOWHERE);
  pass(5);
  expect(startShiftLocal(NOWHERE).id).toBe(id);
  pass(10);
  expect([startShiftLocal(NOWHERE).id === id, findLocalShift(id)?.data.ended_at]).toEqual([false, expect.any(String)]);
});

test('a start that meets an open day takes its time, and a day that has ended stays unsent until its end is', async () => {
  const open = await control<WorkDay>('field/openDay', { startedAt: '2026-04-06T05:00:00Z' });
  controls().fail({ path: '/field/day/end', status: 500 });
  const { id } = startShiftLocal(NOWHERE);
  endShiftLocal(id, NOWHERE);
  await syncNow();
  expect(findLocalShift(id)).toMatchObject({
    server_id: open.id,
    sync_status: 'pending',
    data: { started_at: open.started_at },
  });
  await sendAll();
  expect(findLocalShift(id)?.sync_status).toBe('synced');
});

test('after a lost answer to the start, ending the day that the server names ends the phone’s', async () => {
  await control('field/openDay');
  controls().fail({ path: '/field/day/start', status: 500, times: 0 });
  await startDay();
  const shown = await fetchCurrentShift(SARA);
  expect(findLocalShift(shown!.id)).toBeNull();
  pass(1);
  await endDay(shown!.id);
  expect([getOpenLocalShift(), await fetchCurrentShift(SARA)]).toEqual([null, null]);
});

test('a forgotten day ends from 23:59 in Baghdad on, never under a visit, and records nothing more', async () => {
  await setOnline(false);
  await startDay();
  vi.setSystemTime('2026-04-06T20:58:59Z');
  expect(await maybeAutoEndDay()).toBe(false);
  const { visit } = await startVisit({ client });
  pass(1);
  await location.walk(10);
  expect(getOpenLocalShift()).not.toBeNull();
  await send(endVisit({ visit }));
  await vi.waitFor(() => expect(getOpenLocalShift()).toBeNull());
  expect(location.updates.size).toBe(0);

  await flushPendingPings();
  await startDay();
  pass(120);
  const points = getPendingPings().length;
  await location.walk(10);
  expect([getOpenLocalShift(), cachedShift(SARA), getPendingPings().length]).toEqual([null, null, points]);
  expect(listOutbox().at(-1)).toMatchObject({ operation: 'crm_end_shift', payload: { lat: null, lng: null } });
});

test('a start and a visit take up the recording of the day that goes on, at its own pace, and begin none', async () => {
  await setOnline(false);
  await startDay();
  const [[task, own] = expect.fail()] = location.updates;
  for (const takeUp of [reconcileDayOnBoot, () => startVisit({ client })]) {
    location.updates.set(task, { ...own, everyMs: 2000 }); // what a phone that ended the app makes of it
    await takeUp();
    expect(location.updates.get(task)).toEqual(own);
  }
  location.updates.clear();
  await reconcileDayOnBoot();
  expect(location.updates.size).toBe(0);
});

test('points go in batches; what was refused, added meanwhile or is somebody else’s stays', async () => {
  await recordEventPing('visit_start');
  const [ping] = getPendingPings();
  const pings = Array.from({ length: 450 }, (_, at) => ({ ...ping!, recorded_at: new Date(at * 1000).toISOString() }));
  setPendingPings([{ ...ping!, rep_id: 'other' }, ...pings]);
  controls().fail({ path: '/field/pings', status: 500, skip: 1 });
  const flush = flushPendingPings();
  await recordEventPing('visit_end', { lat: 1, lng: 2 });
  expect(await flush).toEqual({ uploaded: 200, remaining: 251 });
  expect(await flushPendingPings()).toEqual({ uploaded: 251, remaining: 1 });
  expect(await control('field/pings')).toHaveLength(451);

  setPendingPings(pings.slice(0, 201));
  const late = flushPendingPings();
  useAuthStore.setState(({ sessionGen }) => ({ sessionGen: sessionGen + 1 }));
  expect(await late).toEqual({ uploaded: 200, remaining: 1 }); // not under the next employee's name
});

test('looking at the app as somebody else changes nothing, and stops nobody’s recording', async () => {
  await setOnline(false);
  const day = await startDay();
  const [rows, points] = [listOutbox().length, getPendingPings().length];
  useViewAs.setState({ active: true });
  for (const action of [startDay, () => endDay(day.id), () => startVisit({ client })]) {
    await expect(action()).rejects.toThrow('view_only');
  }
  writePlanOrder(SARA, '2026-04-06', ['a']);
  expect(await setVisitTime(SARA, '2026-04-06', 'a', Date.now() + 3_600_000, { title: '', body: '' })).toEqual({});
  useViewAs.setState({ active: false });
  expect([location.updates.size, listOutbox().length, getPendingPings().length]).toEqual([1, rows, points]);
  expect([readPlanOrder(SARA, '2026-04-06'), notifications.scheduled]).toEqual([null, []]);
});

test('what waits for a position writes nothing into the session of whoever signs in meanwhile', async () => {
  await setOnline(false);
  const day = await startDay();
  const { visit } = await startVisit({ client });
  const rows = listOutbox().length;
  const signInAnother = () => useAuthStore.setState(({ sessionGen }) => ({ sessionGen: sessionGen + 1 }));
  for (const work of [startDay, () => startVisit({ client }), () => endDay(day.id)]) {
    const late = work();
    signInAnother();
    await expect(late).rejects.toThrow('session_changed');
  }
  const end = send(endVisit({ visit }));
  signInAnother();
  expect(await end).not.toHaveProperty('kind', 'done');
  expect([listOutbox().length, location.updates.size]).toEqual([rows, 1]);
});

test.each([
  ['the end of the session', () => useAuthStore.getState().logout()],
  ['the loss of the right to field work', () => setEntitlements([])],
])('after %s nothing is recorded or sent, and nothing is thrown away', async (_, happen) => {
  await setOnline(false);
  await startDay();
  await setOnline(false);
  happen();
  await setOnline(true);
  await move();
  await syncNow();
  expect([location.updates.size, getPendingPings(SARA).length]).toEqual([0, 1]);
  expect(unsent()).toMatchObject([{ status: 'pending' }]);
  expect(await days()).toEqual([]);
});

test('a sign-out counts the unsent day, and then leaves no reminder with a client’s name', async () => {
  const status = useVaultStatus.getState();
  onTestFinished(() => useVaultStatus.setState(status, true));
  await setOnline(false);
  await startDay();
  await setVisitTime(SARA, '2026-04-06', client.id, Date.now() + 3_600_000, { title: 'د. مها', body: '' });
  expect([await signOut(), notifications.scheduled.length]).toEqual([{ needsConfirm: 1 }, 1]);
  await signOut({ confirmed: true });
  await whenLogoutSent();
  expect([notifications.scheduled, location.updates.size]).toEqual([[], 0]);
});

test('a phone that changes hands without a sign-out keeps no reminder and no recording either', async () => {
  await setVisitTime(SARA, '2026-04-06', client.id, Date.now() + 3_600_000, { title: 'د. مها', body: '' });
  notifyShredListeners();
  await vi.waitFor(() => expect(notifications.scheduled).toEqual([]));

  const late = startShiftTracking({ shiftId: null, shiftClientUuid: null, repId: SARA });
  clearTrackedRep();
  expect([await late, location.updates.size]).toEqual([{ ok: false, reason: 'tracking-unavailable' }, 0]);
});
