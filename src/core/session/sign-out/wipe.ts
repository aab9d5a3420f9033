import { deadline } from '@/core/async/deadline';
import { errorName } from '@/core/report/errorText';
import { deleteDatabases } from '@/core/storage/offlineDb';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import {
  closeVaultKv,
  currentInstallId,
  destroyGeneralKv,
  destroyVaultKv,
  kvMode,
  pauseVaultAdapter,
  storage,
} from '@/core/storage/storage';
import type { KvMode } from '@/core/storage/stores';
import { emitVaultCounter } from '@/core/storage/vaultCounters';
import { withVaultFiles } from '@/core/storage/vaultFilesHold';
import { clock, type Clock } from '@/platform/clock/clock';
import { databases } from '@/platform/db/databases';
import { files } from '@/platform/files/files';
import { keyValue } from '@/platform/key-value/keyValue';

import { phoneOwner } from '../device';
import { graceSessionKind } from '../grace';
import { captureSession, sessionStillCurrent } from '../sessionSnapshot';
import { useAuthStore } from '../sessionStore';
import { clearRefreshToken, loadRefreshToken } from '../tokens/credential';
import { isCurrentGeneration } from '../tokens/credentialLock';
import type { TerminalAuthEvent, WipeLevel } from '../tokens/terminal';
import { isViewingAs, requestExitViewAs } from '../view-as/viewAs';
import { type Wipe, type WipeRecords, wipeRecords } from './wipeRecords';
import { createWipeSteps, isPhoneClean, type WipedPhone, type WipeSteps } from './wipeSteps';

export interface WipeResult {
  readonly level: WipeLevel;
  readonly reason: string;
  /** The steps that did not work, in order. */
  readonly failed: readonly string[];
}

type Step = keyof WipeSteps;

/** The server has paused the access: the data stays. */
const PAUSE: readonly Step[] = ['clearRefreshToken', 'clearUrlCache', 'setSignedOut'];

/** The keys go first: from then on nobody can read what a kill leaves behind. */
const DELETE: readonly Step[] = [
  'unregisterBackgroundSync',
  'stopLocation',
  'cancelTimers',
  'abortRequests',
  'deleteVaultKey',
  'deleteDeviceKey',
  'clearRefreshToken',
  'deleteDatabases',
  'deleteViewTemp',
  'clearPhotos',
  'deleteMedia',
  'clearUrlCache',
  'destroyVaultKv',
  'destroyGeneralKv',
  'forgetPrefs',
  'clearQueryCache',
  'storeLogout',
  'clearEntitlements',
  'forgetPasswords',
  'unregisterNotifications',
  'dropPushToken',
  'clearAppIconBadge',
];
const ONLY_FOR_ALL_DATA: ReadonlySet<Step> = new Set([
  'deleteDeviceKey',
  'destroyGeneralKv',
  'unregisterNotifications',
]);

/** Some steps ask services of the phone that need a network, or have been seen to hang. */
const LONGEST_STEP_MS = 10_000;

const WIDTH: Readonly<Record<WipeLevel, number>> = { none: 0, session: 1, all_local_data: 2 };

interface Ports {
  steps: WipeSteps;
  isClean(): Promise<boolean>;
  records: Pick<WipeRecords, 'beginWipe' | 'endWipe' | 'unfinishedWipe' | 'persistReceipt'>;
  session: Pick<typeof useAuthStore, 'getState'>;
  withVaultFiles: typeof withVaultFiles;
  pauseVaultAdapter(paused: boolean): void;
  kvMode(): KvMode;
  phoneOwner(): string | null;
  time: Pick<Clock, 'after'>;
}

function late(): never {
  throw new Error('wipe_step_timeout');
}

/** Takes an employee's data off the phone. A wipe that was cut off goes on at the next start. */
export function createWipe({ steps, records, session, ...ports }: Ports) {
  let running: { level: WipeLevel; done: Promise<WipeResult | null> } | null = null;

  async function runSteps(names: readonly Step[], wipe: Wipe, failed: string[]): Promise<void> {
    for (const name of names) {
      try {
        await deadline(Promise.resolve(steps[name](wipe)), LONGEST_STEP_MS, late, ports.time);
      } catch (error) {
        failed.push(name);
        console.warn(`[wipe] ${name} failed:`, errorName(error));
      }
    }
  }

  async function deleteData(wipe: Wipe, failed: string[]): Promise<void> {
    const isDue = (step: Step) => wipe.level === 'all_local_data' || !ONLY_FOR_ALL_DATA.has(step);
    ports.pauseVaultAdapter(true); // a late write of the session would make a new vault for it
    await runSteps(DELETE.filter(isDue), wipe, failed);
    ports.pauseVaultAdapter(false);
    if (await ports.isClean().catch(() => false)) records.endWipe();
  }

  async function executeSteps(wipe: Wipe): Promise<WipeResult> {
    const { level, reason, receipt } = wipe;
    const failed: string[] = [];
    if (level === 'none') {
      await runSteps(PAUSE, wipe, failed);
    } else {
      records.beginWipe(wipe);
      if (!records.persistReceipt(wipe)) failed.push('persistReceipt');
      await deleteData(wipe, failed);
      await runSteps(receipt ? ['postWiped', 'setSignedOut'] : ['setSignedOut'], wipe, failed);
    }
    emitVaultCounter(`wipe_${level}`);
    return { level, reason, failed };
  }

  /** Null when somebody has signed in while the wipe waited for its turn: their data is not meant. */
  function runWipe(asked: Omit<Wipe, 'owner'> & { owner?: string | null }): Promise<WipeResult | null> {
    const wipe: Wipe = { ...asked, owner: asked.owner ?? ports.phoneOwner() };
    // requests are refused together: one wipe is for them all, unless a later verdict asks for more
    if (running && WIDTH[wipe.level] <= WIDTH[running.level]) {
      records.persistReceipt(wipe);
      return running.done;
    }
    const before = captureSession(session);
    const done = ports
      .withVaultFiles('wipe', () => {
        const isNew = session.getState().isAuthenticated && !sessionStillCurrent(before, session);
        if (!isNew) return executeSteps(wipe);
        records.persistReceipt(wipe);
        return null;
      })
      .finally(() => {
        if (running?.done === done) running = null;
      });
    running = { level: wipe.level, done };
    return done;
  }

  return {
    runWipe,
    /** At every start, before anything looks at the restored session. */
    async finishWipe(): Promise<void> {
      const wipe = records.unfinishedWipe();
      if (wipe && ports.kvMode() !== 'memory') await runWipe(wipe); // a locked phone does not let go of its keys
    },
  };
}

const phone: WipedPhone = {
  stores: { storage, currentInstallId, closeVaultKv, destroyVaultKv, destroyGeneralKv },
  keyValue,
  databases,
  deleteDatabases,
  files,
  credential: { clearRefreshToken, loadRefreshToken },
  session: useAuthStore,
  records: wipeRecords,
};

export const { runWipe, finishWipe } = createWipe({
  steps: createWipeSteps(phone),
  isClean: () => isPhoneClean(phone),
  records: wipeRecords,
  session: useAuthStore,
  withVaultFiles,
  pauseVaultAdapter,
  kvMode,
  phoneOwner,
  time: clock,
});

/** The employee's own sign-out. */
export const signOutAndWipe = (reason: string): Promise<WipeResult | null> =>
  runWipe({ level: 'session', reason, receipt: null });

/** The server has ended a session. Answers null when that is not the one on the phone. */
export async function handleTerminalAuthError(event: TerminalAuthEvent): Promise<WipeResult | null> {
  const { wipe: level, reason, wipe_receipt: receipt, employee_id: employee, generation } = event;
  if (isViewingAs()) {
    void requestExitViewAs().catch(() => undefined); // waits for the credential lock, which the caller may hold
    return null;
  }
  if (generation !== undefined && !isCurrentGeneration(generation)) {
    wipeRecords.persistReceipt({ level, reason, receipt, owner: employee ?? phoneOwner() });
    emitVaultCounter('terminal_ignored_stale_generation');
    return null;
  }
  if (graceSessionKind() === 'legacy') {
    emitVaultCounter('terminal_ignored_legacy_session');
    return null;
  }
  const owner = getOfflineOwner();
  if (employee && owner && employee !== owner) {
    emitVaultCounter('terminal_ignored_other_employee');
    return null;
  }
  return runWipe({ level, reason, receipt });
}
