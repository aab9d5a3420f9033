import type { KvStore } from '@/core/storage/memoryKv';
import { getVaultKv } from '@/core/storage/storage';
import { parseJson } from '@/core/storage/vault';
import { type JsonRecord, recordOf } from '@/core/sync/record';

import { useAuthStore } from '../sessionStore';
import { isSetupStep, SETUP_STEPS, type SetupStep } from './setupSteps';

/** In the account's own store, so that it leaves the phone with the account. */
export const SETUP_KEY = 'setup.v1';

export interface SetupProgress {
  readonly v: 1;
  readonly employeeId: string;
  /** The step to go on with. */
  readonly step: SetupStep;
  /** What the steps were answered with. */
  readonly choices: JsonRecord;
}

/** Null while no account's store is open. */
type Store = Pick<KvStore, 'getString' | 'set' | 'remove'> | null;

export function readProgress(store: Store, employeeId: string | null | undefined): SetupProgress | null {
  if (!store || !employeeId) return null;
  try {
    const { v, employeeId: owner, step, choices } = recordOf(parseJson(store.getString(SETUP_KEY)));
    const isOwn = v === 1 && owner === employeeId && isSetupStep(step);
    return isOwn ? { v, employeeId, step, choices: recordOf(choices) } : null;
  } catch {
    return null;
  }
}

/** Where the set-up goes on after a restart: at the beginning for somebody who has not begun. */
export const resumeStep = (store: Store, employeeId: string | null | undefined): SetupStep =>
  readProgress(store, employeeId)?.step ?? SETUP_STEPS[0];

/** Answers whether it was kept. Without it the set-up only resumes earlier. */
export function saveProgress(store: Store, employeeId: string, step: SetupStep, choices: JsonRecord = {}): boolean {
  if (!store) return false;
  const known = readProgress(store, employeeId)?.choices;
  const progress: SetupProgress = { v: 1, employeeId, step, choices: { ...known, ...choices } };
  try {
    store.set(SETUP_KEY, JSON.stringify(progress));
    return true;
  } catch {
    return false;
  }
}

export function clearProgress(store: Store): void {
  try {
    store?.remove(SETUP_KEY);
  } catch {
    // the completed version decides, not this record
  }
}

/** For whoever is signed in, as is the next one. */
export function saveSetupStep(step: SetupStep, choices?: JsonRecord): void {
  const { user } = useAuthStore.getState();
  if (user) saveProgress(getVaultKv(), user.id, step, choices);
}

/** What the steps were answered with so far. */
export const setupChoices = (): JsonRecord =>
  readProgress(getVaultKv(), useAuthStore.getState().user?.id)?.choices ?? {};
