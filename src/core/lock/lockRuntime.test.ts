import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { create } from 'zustand';

import type { useAuthStore } from '@/core/session/sessionStore';
import { needSignIn, noteRenewed } from '@/core/session/signInNeeded';
import { memoryKv } from '@/core/storage/memoryKv';
import { createAppState } from '@/platform/app-state/appState.node';
import { createFakeClock } from '@/platform/clock/fakeClock';

import type { BiometricCapability, BiometricResult } from './biometrics';
import { createLockRuntime } from './lockRuntime';
import { INITIAL_LOCK, LAST_ACTIVE_KEY, lockState, useLockStore } from './lockStore';
import { sensitiveGateOpen } from './sensitiveGate';

const MINUTE = 60_000;
const NONE = { label: null, enrolled: false };
const time = createFakeClock();
const boot = memoryKv();

/** A process of the app: what the boot store holds outlives it. */
function start({ sessionKind = 'card', biometricEnabled = true } = {}) {
  useLockStore.setState(INITIAL_LOCK, true);
  const session = create(() => ({
    isAuthenticated: true,
    sessionKind,
    biometricEnabled,
    setBiometricEnabled: (on: boolean) => session.setState({ biometricEnabled: on }),
  }));
  const appState = createAppState();
  const phone = { capability: { label: 'fingerprint', enrolled: true } as BiometricCapability, online: true };
  const authenticate = vi.fn(async (): Promise<BiometricResult> => 'ok');
  let tellNetwork = (_status: { isOnline: boolean }) => {};
  const runtime = createLockRuntime({
    boot,
    time,
    session: session as unknown as typeof useAuthStore,
    appState,
    onNetwork(listener) {
      tellNetwork = listener;
      return () => undefined;
    },
    connectivity: { isOnline: () => true, subscribe: () => () => undefined },
    connectivityWired: () => false,
    capability: async () => phone.capability,
    authenticate,
    unlockWithPassword: async () => ({ result: 'ok' }),
  });
  runtime.coldStartLock();
  return {
    ...runtime,
    session,
    appState,
    phone,
    authenticate,
    setOnline: (isOnline: boolean) => tellNetwork({ isOnline }),
  };
}

let stop = () => {};
beforeEach(() => boot.set(LAST_ACTIVE_KEY, time.now()));
afterEach(() => {
  stop();
  noteRenewed();
  useLockStore.setState(INITIAL_LOCK, true);
});

test('an app that is opened again soon is open; one that was closed on the unlock screen never is', async () => {
  start();
  await time.advance(5 * MINUTE - 1);
  start();
  expect(lockState().appLocked).toBe(false);
  await time.advance(5 * MINUTE);
  start();
  expect(lockState().appLocked).toBe(true);
  await time.advance(1000);
  start();
  expect(lockState().appLocked).toBe(true);
  start({ sessionKind: 'legacy' });
  expect(lockState().appLocked).toBe(false);
});

test('setting the clock back does not open an app that has locked', async () => {
  await time.advance(5 * MINUTE);
  expect(start().coldStartLock(time.now() - 4 * MINUTE).appLocked).toBe(true);
});

test('five minutes in the background close both locks, and each may ask again', async () => {
  const app = start();
  stop = app.initLockRuntime();
  const machines = [app.appUnlockMachine(), app.sensitiveMachine()] as const;
  for (const machine of machines) await machine.prompt();
  expect([lockState(), sensitiveGateOpen()]).toEqual([{ appLocked: false, sensitiveUnlocked: true }, true]);

  await time.advance(7 * MINUTE); // in use all the time
  app.appState.move('inactive');
  app.appState.move('active');
  app.appState.move('background');
  await time.advance(5 * MINUTE - 1);
  app.appState.move('active');
  expect(lockState()).toEqual({ appLocked: false, sensitiveUnlocked: true });

  app.appState.move('background');
  await time.advance(5 * MINUTE);
  app.appState.move('active');
  expect([lockState(), sensitiveGateOpen()]).toEqual([{ appLocked: true, sensitiveUnlocked: false }, false]);
  expect(machines.map((machine) => machine.getState().status)).toEqual(['ready', 'ready']);
  await machines[0].appear({ foreground: true });
  expect([lockState().appLocked, app.readLastActive()]).toEqual([false, time.now()]);
});

test('the time of the last use is written now and then, at once after the clock was set back, and never signed out', async () => {
  const { tickActive, session, initLockRuntime } = start();
  const written = () => boot.getNumber(LAST_ACTIVE_KEY);
  const began = time.now();
  tickActive(began + 14_999);
  expect(written()).toBe(began);
  tickActive(began + 15_000);
  expect(written()).toBe(began + 15_000);
  tickActive(began - 1);
  expect(written()).toBe(began - 1);

  stop = initLockRuntime();
  session.setState({ isAuthenticated: false });
  await time.advance(MINUTE);
  expect(written()).toBe(began - 1);
  session.setState({ isAuthenticated: true });
  expect(written()).toBe(time.now());
});

test('a sign-out opens and forgets everything', async () => {
  const app = start();
  stop = app.initLockRuntime();
  await app.sensitiveMachine().prompt();
  app.session.setState({ isAuthenticated: false });
  expect([lockState(), app.sensitiveMachine().getState().status]).toEqual([INITIAL_LOCK, 'ready']);
});

test('it runs once, and payslips stay closed when it has ended', async () => {
  const app = start();
  const end = app.initLockRuntime();
  app.initLockRuntime()();
  await app.sensitiveMachine().prompt();
  expect(sensitiveGateOpen()).toBe(true);
  end();
  expect(sensitiveGateOpen()).toBe(false);
  app.appState.move('background');
  await time.advance(10 * MINUTE);
  app.appState.move('active');
  expect(lockState().sensitiveUnlocked).toBe(true);
});

test('the machines know whether there is a network', () => {
  const app = start();
  stop = app.initLockRuntime();
  const offline = () => app.appUnlockMachine().getState().offline;
  app.setOnline(false);
  expect(offline()).toBe(true);
  app.setOnline(true);
  expect(offline()).toBe(false);
});

test('a session that the server renews no more wants the password, and no finger will do', async () => {
  const app = start();
  stop = app.initLockRuntime();
  const machine = app.appUnlockMachine();
  needSignIn();
  await machine.appear({ foreground: true });
  await machine.prompt();
  expect([lockState().appLocked, machine.getState()]).toMatchObject([true, { status: 'password', capability: NONE }]);

  app.setOnline(false); // the work goes on, for whoever can open the app
  await machine.appear({ foreground: true });
  expect([lockState().appLocked, app.authenticate.mock.calls.length]).toEqual([false, 2]);
  app.setOnline(true);
  needSignIn(); // the next request is refused again
  await machine.submitPassword('secret');
  expect(lockState().appLocked).toBe(false);
});

test('without a finger the app is locked only while the server can be asked', () => {
  const app = start({ biometricEnabled: false });
  stop = app.initLockRuntime();
  needSignIn();
  app.setOnline(false);
  expect(lockState().appLocked).toBe(false);
  app.setOnline(true);
  needSignIn();
  expect(lockState().appLocked).toBe(true);
  noteRenewed();
  expect(lockState().appLocked).toBe(false);
});

test.each<[BiometricResult, boolean, string]>([
  ['ok', true, 'on'],
  ['cancelled', true, 'failed'],
  ['lockout', true, 'unavailable'],
  ['ok', false, 'unavailable'],
])('turning biometrics on: "%s", enrolled: %s', async (result, enrolled, outcome) => {
  const app = start({ biometricEnabled: false });
  app.phone.capability = { label: 'fingerprint', enrolled };
  app.authenticate.mockResolvedValue(result);
  expect(await app.enableBiometrics()).toBe(outcome);
  expect(app.authenticate).toHaveBeenCalledTimes(enrolled ? 1 : 0);
  expect([app.biometricsOn(), lockState().appLocked]).toEqual([outcome === 'on', false]);
  useLockStore.setState({ appLocked: true });
  app.disableBiometrics();
  expect([app.biometricsOn(), lockState().appLocked]).toEqual([false, false]);
});
