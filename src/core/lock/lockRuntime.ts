import { connectivity, connectivityWired } from '@/core/net/connectivity';
import { subscribeNetworkChanges } from '@/core/net/networkStatus';
import { useAuthStore } from '@/core/session/sessionStore';
import { unlockWithPassword } from '@/core/session/sign-in/unlockWithPassword';
import { onSignInNeeded } from '@/core/session/signInNeeded';
import { useVaultStatus } from '@/core/session/vaultStatus';
import type { KvStore } from '@/core/storage/memoryKv';
import { bootKv } from '@/core/storage/storage';
import { appState } from '@/platform/app-state/appState';
import type { AppStatePort } from '@/platform/app-state/port';
import { clock, type Clock } from '@/platform/clock/clock';

import { authenticate, capability } from './biometrics';
import {
  ACTIVE_TICK_MS,
  ACTIVE_WRITE_MIN_MS,
  dispatchLock,
  LAST_ACTIVE_KEY,
  type LockState,
  lockState,
  useLockStore,
} from './lockStore';
import { setSensitiveGate } from './sensitiveGate';
import { createUnlockMachine, type UnlockMachine, type UnlockPorts } from './unlockMachine';

interface Ports extends Pick<UnlockPorts, 'authenticate' | 'capability' | 'unlockWithPassword'> {
  boot: Pick<KvStore, 'getNumber' | 'remove' | 'set'>;
  time: Clock;
  session: Pick<typeof useAuthStore, 'getState' | 'subscribe'>;
  appState: AppStatePort;
  /** Tells the present state first. */
  onNetwork(listener: (status: { readonly isOnline: boolean }) => void): () => void;
  connectivity: Pick<typeof connectivity, 'isOnline' | 'subscribe'>;
  connectivityWired(): boolean;
}

/** Turns what happens to the app into events of the lock, and owns what every lock screen shares. */
export function createLockRuntime({ boot, time, session, ...ports }: Ports) {
  let lastActive: number | null = null;
  let lastWritten: number | null = null;
  let networkOnline = true;
  let isRunning = false;

  function storedLastActive(): number | null {
    try {
      const at = boot.getNumber(LAST_ACTIVE_KEY);
      return Number.isFinite(at) ? (at as number) : null;
    } catch {
      return null;
    }
  }
  /** In epoch milliseconds. */
  const readLastActive = (): number | null => lastActive ?? storedLastActive();

  /** Not while the app is locked: an app that is closed on the unlock screen has to start locked again. */
  function markActive(now = time.now()): void {
    if (!session.getState().isAuthenticated || lockState().appLocked) return;
    lastActive = now;
    try {
      boot.set(LAST_ACTIVE_KEY, now);
      lastWritten = now;
    } catch {
      // until the app is closed, memory serves as well
    }
  }

  /** None counts as away. The old time would open a locked app at its next start, once the clock is set back to it. */
  function forgetActive(): void {
    lastActive = lastWritten = null;
    try {
      boot.remove(LAST_ACTIVE_KEY);
    } catch {
      // the app stays locked for now
    }
  }

  function tickActive(now = time.now()): void {
    const age = lastWritten === null ? ACTIVE_WRITE_MIN_MS : now - lastWritten;
    if (age < 0 || age >= ACTIVE_WRITE_MIN_MS) markActive(now);
  }

  function biometricsOn(): boolean {
    const { isAuthenticated, sessionKind, biometricEnabled } = session.getState();
    return isAuthenticated && sessionKind === 'card' && biometricEnabled;
  }

  function returned(type: 'cold_start' | 'foreground', now: number): LockState {
    dispatchLock({ type, now, lastActiveAt: readLastActive(), biometricsOn: biometricsOn() });
    if (lockState().appLocked) forgetActive();
    else tickActive(now);
    return lockState();
  }
  const onForeground = (now = time.now()): LockState => returned('foreground', now);

  const hasNetwork = () => (ports.connectivityWired() ? ports.connectivity.isOnline() : networkOnline);
  /** The server wants the employee to sign in again, and can be reached. */
  const isPasswordDue = () => useVaultStatus.getState().signInNeeded && hasNetwork();

  const machineOf = (event: 'app_unlocked' | 'sensitive_unlocked', isUnlocked: () => boolean): UnlockMachine =>
    createUnlockMachine(
      {
        authenticate: ports.authenticate,
        capability: ports.capability,
        unlockWithPassword: ports.unlockWithPassword,
        isOnline: hasNetwork,
        isPasswordDue: () => event === 'app_unlocked' && isPasswordDue(),
        isUnlocked,
        onUnlocked() {
          dispatchLock({ type: event }); // first, since nothing counts as activity while the app is locked
          markActive();
        },
      },
      time,
    );
  const appMachine = machineOf('app_unlocked', () => !lockState().appLocked);
  const sensitiveMachine = machineOf('sensitive_unlocked', () => lockState().sensitiveUnlocked);
  const machines = [appMachine, sensitiveMachine];

  const installSensitiveGate = (): void => setSensitiveGate(() => lockState().sensitiveUnlocked);

  function refreshOnline(): void {
    for (const machine of machines) machine.refreshOnline();
    if (useVaultStatus.getState().signInNeeded) endPasswordLock();
  }

  function askForPassword(): void {
    const { isAuthenticated, sessionKind } = session.getState();
    if (isAuthenticated && sessionKind === 'card') dispatchLock({ type: 'password_due' });
  }

  /** The work goes on without a signal. Who locks the app with a finger or face opens it with that. */
  function endPasswordLock(): void {
    if (lockState().appLocked && !isPasswordDue() && !biometricsOn()) dispatchLock({ type: 'app_unlocked' });
  }

  /** Once a process, after the session was restored. Returns the function that ends it. */
  function initLockRuntime(): () => void {
    if (isRunning) return () => undefined;
    isRunning = true;
    installSensitiveGate();

    const startTick = () => time.every(ACTIVE_TICK_MS, () => tickActive());
    let stopTick: (() => void) | null = startTick();
    function pauseTick(): void {
      stopTick?.();
      stopTick = null;
    }

    const stops = [
      ports.onNetwork(({ isOnline }) => {
        networkOnline = isOnline;
        refreshOnline();
      }),
      ports.connectivity.subscribe(refreshOnline),
      onSignInNeeded(askForPassword),
      useVaultStatus.subscribe((now, before) => before.signInNeeded && !now.signInNeeded && endPasswordLock()),
      ports.appState.subscribe((status) => {
        if (status === 'active') {
          onForeground();
          stopTick ??= startTick();
        } else if (status === 'background') {
          markActive();
          pauseTick();
        }
      }),
      // a lock that has closed again may ask by itself once more
      useLockStore.subscribe((now, before) => {
        if (now.appLocked && !before.appLocked) appMachine.reset();
        if (!now.sensitiveUnlocked && before.sensitiveUnlocked) sensitiveMachine.reset();
      }),
      session.subscribe((now, before) => {
        if (now.isAuthenticated === before.isAuthenticated) return;
        if (now.isAuthenticated) return markActive();
        dispatchLock({ type: 'signed_out' });
        for (const machine of machines) machine.reset();
      }),
    ];
    return () => {
      isRunning = false;
      for (const stop of stops) stop();
      pauseTick();
      setSensitiveGate(null);
    };
  }

  return {
    readLastActive,
    markActive,
    tickActive,
    biometricsOn,
    /** Before the first screen of a restored session is chosen. */
    coldStartLock: (now = time.now()): LockState => returned('cold_start', now),
    onForeground,
    installSensitiveGate,
    appUnlockMachine: () => appMachine,
    sensitiveMachine: () => sensitiveMachine,
    /** Asks for the finger or face once. The app locks from the next start or return on. */
    async enableBiometrics(): Promise<'on' | 'unavailable' | 'failed'> {
      const { label, enrolled } = await ports.capability();
      if (!label || !enrolled) return 'unavailable';
      const result = await ports.authenticate({});
      if (result === 'unavailable' || result === 'lockout') return 'unavailable';
      if (result !== 'ok') return 'failed';
      session.getState().setBiometricEnabled(true);
      return 'on';
    },
    disableBiometrics(): void {
      session.getState().setBiometricEnabled(false);
      dispatchLock({ type: 'biometrics_off' });
    },
    initLockRuntime,
  };
}

export const {
  readLastActive,
  markActive,
  tickActive,
  coldStartLock,
  onForeground,
  installSensitiveGate,
  biometricsOn,
  appUnlockMachine,
  sensitiveMachine,
  enableBiometrics,
  disableBiometrics,
  initLockRuntime,
} = createLockRuntime({
  boot: bootKv,
  time: clock,
  session: useAuthStore,
  appState,
  onNetwork: subscribeNetworkChanges,
  connectivity,
  connectivityWired,
  capability: () => capability(),
  authenticate,
  unlockWithPassword,
});
