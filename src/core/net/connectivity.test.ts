import { beforeEach, expect, test } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';
import { createNetwork } from '@/platform/network/network.node';

import { type Connectivity, createConnectivity, RESUME_GRACE_MS } from './connectivity';
import { type NetSnapshot, refreshNetSnapshot } from './networkStatus';

const snapshot = (isConnected: boolean, isInternetReachable: boolean | null): NetSnapshot => ({
  isConnected,
  isInternetReachable,
});
const GOOD = snapshot(true, true);
const NO_INTERNET = snapshot(true, false);
const UNPLUGGED = snapshot(false, false);

let clock: ReturnType<typeof createFakeClock>;
let model: Connectivity;
let online: boolean;
/** Ends the probes that run, oldest first. */
let probes: ((seen: NetSnapshot) => void)[];
let canLook: boolean;

async function see(seen: NetSnapshot): Promise<boolean> {
  probes.shift()?.(seen);
  await clock.advance(0);
  return online;
}
function comeBack(): void {
  model.onAppState('background');
  model.onAppState('active');
}

beforeEach(() => {
  clock = createFakeClock();
  online = true;
  probes = [];
  canLook = true;
  model = createConnectivity({
    read: () => online,
    write: (next) => (online = next),
    refresh: () => (canLook ? new Promise((resolve) => probes.push(resolve)) : null),
    time: clock,
  });
});

test('one report of an unreachable internet only makes the model look; two in a row count', async () => {
  const heard: boolean[][] = [];
  model.subscribe((...change) => heard.push(change));
  model.onNetSnapshot(NO_INTERNET);
  expect([online, probes.length]).toEqual([true, 1]);
  expect(await see(snapshot(true, null))).toBe(true);
  model.onNetSnapshot(GOOD);
  model.onNetSnapshot(NO_INTERNET);
  model.onNetSnapshot(snapshot(true, null));
  expect(online).toBe(true);
  model.noteNetworkError();
  expect(online).toBe(false);
  model.onNetSnapshot(GOOD);
  model.onNetSnapshot(UNPLUGGED);
  model.onNetSnapshot(UNPLUGGED);
  expect(heard).toEqual([
    [false, true],
    [true, false],
    [false, true],
  ]);
});

test('failures with an answer between them are no lost network', () => {
  model.noteNetworkError();
  model.noteRequestOk();
  model.noteNetworkError();
  expect(online).toBe(true);
});

test('an answer from a server settles it: the phone is online', async () => {
  online = false;
  model.noteRequestOk();
  expect([online, probes.length]).toEqual([true, 1]);
  expect(await see(UNPLUGGED)).toBe(false);
});

test('right after a return to the app only good news counts, until the model has looked itself', async () => {
  const settled = { done: false };
  comeBack();
  void model.settled().then(() => (settled.done = true));
  await clock.advance(1000);
  model.onNetSnapshot(UNPLUGGED);
  model.noteNetworkError();
  model.noteNetworkError();
  void model.recheck();
  expect(await see(UNPLUGGED)).toBe(true); // asked within the grace
  await clock.advance(RESUME_GRACE_MS - 1000);
  expect([model.inGrace(), probes.length, settled.done]).toEqual([false, 1, false]);
  expect(await see(UNPLUGGED)).toBe(false);
  expect(settled.done).toBe(true);

  comeBack();
  model.onNetSnapshot(GOOD);
  expect(online).toBe(true);
  model.onAppState('background');
  await clock.advance(RESUME_GRACE_MS);
  expect(probes).toEqual([]);
});

test('those who ask during a look share it; without anything to look with the verdict stays', async () => {
  online = false;
  const asked = Promise.all([model.recheck(), model.recheck()]);
  expect(probes.length).toBe(1);
  await see(GOOD);
  expect(await asked).toEqual([true, true]);
  canLook = false;
  expect(await model.recheck()).toBe(true);
});

test('a look at the network waits for the phone to find out whether it leads anywhere', async () => {
  type Fake = ReturnType<typeof createNetwork>;
  async function look(reachable: boolean | null, happens: (network: Fake) => unknown = () => undefined) {
    const network = createNetwork({ type: 'wifi', connected: true, expensive: false, reachable });
    const seen = refreshNetSnapshot(6000, { network, time: clock });
    await clock.advance(10);
    await happens(network);
    return seen;
  }
  expect(await look(true)).toEqual(GOOD);
  expect(await look(false, ({ change }) => change({ reachable: true }))).toEqual(GOOD);
  expect(await look(null, ({ change }) => change({ connected: false, reachable: false }))).toEqual(UNPLUGGED);
  expect(await look(false, () => clock.advance(6000))).toEqual(snapshot(true, null));
});
