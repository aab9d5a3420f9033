import { coldStartLock, installSensitiveGate } from '@/core/lock/lockRuntime';
import { getDeviceId } from '@/core/session/device';
import { registerDevice } from '@/core/session/sign-in/registerDevice';
import { finishWipe } from '@/core/session/sign-out/wipe';
import { retryPendingWipeReceipt } from '@/core/session/sign-out/wipeRecords';
import { refreshAccessToken } from '@/core/session/tokens/tokenRefresh';
import { kvMode } from '@/core/storage/storage';
import { appState } from '@/platform/app-state/appState';

import { type AuthBootResult, runAuthBoot } from './authBoot';

/** The steps of a cold start in their order. */
export interface BootStepPorts {
  deviceId(): unknown;
  retryReceipts(): unknown;
  authBoot(): AuthBootResult | Promise<AuthBootResult>;
  coldStartLock(): unknown;
  installGate(): unknown;
  refresh(): unknown;
  register(): unknown;
}

const SIGNED_OUT: AuthBootResult = { decision: 'signed_out', sessionKind: null };

let log: string[] = [];

/** The steps that the last start has begun. */
export const appBootLog = (): readonly string[] => log;

/** A step that fails must not keep the employee out. */
async function run<T>(name: string, step: () => T | Promise<T>): Promise<T | undefined> {
  log.push(name);
  try {
    return await step();
  } catch {
    return undefined;
  }
}

/**
 * Runs every step, whatever becomes of the ones before. `onDecided` is called when the screens may follow: what is left
 * then needs the network, and a slow one must not hold them up.
 */
export async function runAppBoot(
  steps: BootStepPorts,
  onDecided?: (result: AuthBootResult) => void,
): Promise<AuthBootResult> {
  log = [];
  await run('deviceId', steps.deviceId);
  void run('retryPendingWipeReceipt', steps.retryReceipts);
  const result = (await run('bootDecision', steps.authBoot)) ?? SIGNED_OUT;
  await run('coldStartLock', steps.coldStartLock);
  await run('installSensitiveGate', steps.installGate);
  onDecided?.(result);
  if (result.decision === 'proceed') {
    await run('refresh', steps.refresh);
    if (result.sessionKind === 'card') await run('registerDevice', steps.register);
  }
  return result;
}

/** Brings back the session that the phone has kept, unless its data has to go first. */
export async function restoreSession(): Promise<AuthBootResult> {
  await finishWipe().catch(() => undefined);
  return runAuthBoot({
    storageLocked: () => kvMode() === 'memory',
    inForeground: () => appState.current() === 'active',
  });
}

export const appBootSteps = (): BootStepPorts => ({
  deviceId: () => void getDeviceId(),
  retryReceipts: () => retryPendingWipeReceipt(),
  authBoot: restoreSession,
  coldStartLock: () => void coldStartLock(),
  installGate: installSensitiveGate,
  refresh: refreshAccessToken,
  register: () => registerDevice(),
});
