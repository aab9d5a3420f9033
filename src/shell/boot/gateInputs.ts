import { useMemo, useSyncExternalStore } from 'react';

import { readLastActive } from '@/core/lock/lockRuntime';
import { useLockStore, wasAway } from '@/core/lock/lockStore';
import { evaluateGrace } from '@/core/session/grace';
import { useAuthStore } from '@/core/session/sessionStore';
import { resumeStep } from '@/core/session/setup/setupProgress';
import type { SetupStep } from '@/core/session/setup/setupSteps';
import { useVaultStatus } from '@/core/session/vaultStatus';
import { getVaultKv } from '@/core/storage/storage';
import { useSyncStore } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

import { type GateInputs, type GateRoute, requiredGate } from './gateRoute';

const stores = [useAuthStore, useVaultStatus, useLockStore, useSyncStore] as const;

function sessionInputs() {
  const { isAuthenticated, sessionKind, user, firstRunVersion } = useAuthStore.getState();
  const { signedOut, mustChangePassword } = useVaultStatus.getState();
  return {
    signedIn: isAuthenticated && signedOut === null,
    sessionKind: sessionKind === 'card' ? 'card' : 'legacy',
    mustChangePw: user?.must_change_pw === true || mustChangePassword,
    firstRunVersion: firstRunVersion || 0,
  } as const;
}

let setup: { turn: string | undefined; step: SetupStep | null } = { turn: undefined, step: null };

/** Read when somebody comes or unlocks: the set-up moves on by itself, and the gate only says where it begins. */
function setupStep(): SetupStep | null {
  const userId = useAuthStore.getState().user?.id;
  const turn = `${userId} ${useLockStore.getState().appLocked}`;
  if (turn !== setup.turn) setup = { turn, step: readStep(userId) };
  return setup.step;
}

function readStep(userId: string | undefined): SetupStep | null {
  try {
    return resumeStep(getVaultKv(), userId);
  } catch {
    return null;
  }
}

let latest: GateInputs | null = null;

/** The same record as long as nothing in it has changed. */
export function gateInputs(): GateInputs {
  const { graceLocked, signInNeeded } = useVaultStatus.getState();
  const next: GateInputs = {
    ...sessionInputs(),
    graceLocked,
    appLocked: useLockStore.getState().appLocked,
    passwordDue: signInNeeded && useSyncStore.getState().isOnline,
    setupStep: setupStep(),
  };
  const names = Object.keys(next) as (keyof GateInputs)[];
  if (!latest || names.some((name) => next[name] !== latest?.[name])) latest = next;
  return latest;
}

function subscribe(listener: () => void): () => void {
  const stops = stores.map((store) => store.subscribe(listener));
  return () => {
    for (const stop of stops) stop();
  };
}

export const useGateInputs = (): GateInputs => useSyncExternalStore(subscribe, gateInputs, gateInputs);

export function useRequiredGate(): GateRoute | null {
  const inputs = useGateInputs();
  return useMemo(() => requiredGate(inputs), [inputs]);
}

/** Before the start has looked at the session: whether a gate screen will come first. */
export function predictGateOnLaunch(now = clock.now()): boolean {
  try {
    const session = sessionInputs();
    const isCard = session.signedIn && session.sessionKind === 'card';
    const locks = isCard && useAuthStore.getState().biometricEnabled;
    const gate = requiredGate({
      ...session,
      graceLocked: isCard && evaluateGrace(now, undefined, 'card').locked,
      appLocked: locks && wasAway(now, readLastActive()),
    });
    return gate !== null;
  } catch {
    return true;
  }
}
