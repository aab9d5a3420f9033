import { expect, test, vi } from 'vitest';

import { oneShot } from '@/core/nav/oneShot';
import { createFakeClock } from '@/platform/clock/fakeClock';

import { appBootLog, type BootStepPorts, runAppBoot } from './appBoot';
import type { AuthBootResult } from './authBoot';
import { createBootWatchdog } from './bootWatchdog';

const UNTIL_DECIDED = ['deviceId', 'retryPendingWipeReceipt', 'bootDecision', 'coldStartLock', 'installSensitiveGate'];

const steps = (result: AuthBootResult | Error, more: Partial<BootStepPorts> = {}): BootStepPorts => ({
  deviceId: () => {
    throw new Error('crypto_unavailable');
  },
  retryReceipts: () => new Promise(() => undefined),
  authBoot: async () => {
    if (result instanceof Error) throw result;
    return result;
  },
  coldStartLock: () => undefined,
  installGate: () => Promise.reject(new Error('no gate')),
  refresh: () => undefined,
  register: () => undefined,
  ...more,
});

test.each<[AuthBootResult | Error, string[]]>([
  [{ decision: 'proceed', sessionKind: 'card' }, ['refresh', 'registerDevice']],
  [{ decision: 'proceed', sessionKind: 'legacy' }, ['refresh']],
  [{ decision: 'deferred', sessionKind: null }, []],
  [new Error('broken'), []],
])('every step runs whatever the others do: %o', async (result, rest) => {
  const { decision } = await runAppBoot(steps(result));
  expect(decision).toBe(result instanceof Error ? 'signed_out' : result.decision);
  expect(appBootLog()).toEqual([...UNTIL_DECIDED, ...rest]);
});

test('a slow network does not hold up the first screen', async () => {
  const onDecided = vi.fn();
  const refresh = () => new Promise(() => undefined);
  void runAppBoot(steps({ decision: 'proceed', sessionKind: 'card' }, { refresh }), onDecided);
  await vi.waitFor(() => expect(onDecided).toHaveBeenCalledOnce());
  expect(appBootLog()).toEqual([...UNTIL_DECIDED, 'refresh']);
});

test.each<[string, { signedIn: boolean; decidedAt: number | null }, { fires: boolean; locks: boolean }]>([
  ['locks the app of whoever is signed in', { signedIn: true, decidedAt: null }, { fires: true, locks: true }],
  ['lets anybody else sign in', { signedIn: false, decidedAt: null }, { fires: true, locks: false }],
  ['is not needed', { signedIn: true, decidedAt: 7999 }, { fires: false, locks: false }],
  ['comes too late', { signedIn: true, decidedAt: 0 }, { fires: false, locks: false }],
])('the watchdog over a start that hangs %s', async (_, { signedIn, decidedAt }, { fires, locks }) => {
  const clock = createFakeClock();
  const decided = oneShot();
  const forceLock = vi.fn();
  const breadcrumb = vi.fn();
  if (decidedAt === 0) decided.fire();
  const watchdog = createBootWatchdog({
    decided,
    setTimer: clock.after,
    signedIn: () => signedIn,
    forceLock,
    breadcrumb,
  });
  watchdog.start();
  watchdog.start();
  await clock.advance(7999);
  if (decidedAt) decided.fire();
  else if (decidedAt === null) expect(decided.fired()).toBe(false);
  await clock.advance(8000);
  expect([decided.fired(), watchdog.timedOut(), forceLock.mock.calls.length]).toEqual([true, fires, locks ? 1 : 0]);
  expect(breadcrumb.mock.calls).toEqual(fires ? [['boot.decision_timeout']] : []);
});
