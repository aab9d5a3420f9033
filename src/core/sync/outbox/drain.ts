import { createAlarm } from '@/core/async/alarm';
import { messageOf } from '@/core/report/errorText';
import type { captureSession } from '@/core/session/sessionSnapshot';
import { isoTime } from '@/core/storage/vault';

import type { useSyncStore } from '../syncStore';
import { createDrainPass, type DrainSummary, type PassPorts, type PassResult } from './drainPass';
import type { createOutbox, OutboxRow } from './outbox';
import { backoffMs } from './retryTimes';

export interface DrainPorts extends Omit<PassPorts, 'rowChanged' | 'fileEnded'> {
  outbox: PassPorts['outbox'] & Pick<ReturnType<typeof createOutbox>, 'outboxCounts'>;
  parkUnservedFailedRowsOnce(): number;
  pruneDoneOutbox(): number;
  /** Whether the phone is online, after another look when it seemed not to be. */
  findNetwork(): Promise<boolean>;
  isOnline(): boolean;
  captureSession: typeof captureSession;
  isGraceLocked(): boolean;
  ensureAccessToken(): Promise<string | null>;
  refreshAccessToken(): Promise<string | null>;
  signInNeeded(): boolean;
  setSignInNeeded(): void;
  setMustChangePassword(due: boolean): void;
  status: Pick<typeof useSyncStore, 'getState' | 'setState'>;
}

/** The tap that queued a change is drawn first. */
const SOON_MS = 100;

/** Decides when the queue is sent, and keeps the app-wide status. */
export function createDrain(ports: DrainPorts) {
  const { clock, outbox, status } = ports;
  let running: Promise<DrainSummary> | null = null;
  let wanted = false;
  /** Passes in a row that found no answer although the phone is online. */
  let silentPasses = 0;
  let hasRenewed = false;

  const nextDrain = createAlarm(() => void drainQuietly(), clock);
  const retryWake = createAlarm(() => scheduleDrain(0), clock);
  const sender = createDrainPass({
    ...ports,
    rowChanged: refreshSyncCounts,
    fileEnded() {
      showSyncing();
      scheduleDrain(0); // for what has waited for it
    },
  });

  const underway = (): Promise<unknown> | null => running ?? sender.slowFile();
  const showSyncing = (): void => status.setState({ isSyncing: underway() !== null });
  const scheduleDrain = (delayMs = SOON_MS): void => nextDrain.set(delayMs);
  const scheduleRetryWake = (at: number): void => retryWake.set(Math.max(0, at - clock.now()));

  function refreshSyncCounts(): void {
    try {
      const { waiting: pendingCount, returned: failedCount } = outbox.outboxCounts();
      const shown = status.getState();
      if (shown.pendingCount !== pendingCount || shown.failedCount !== failedCount) {
        status.setState({ pendingCount, failedCount });
      }
    } catch {
      // the vault is closed; whoever opens it counts again
    }
  }

  /** The signed-in employee, when the phone may send for them. */
  function sendingFor() {
    const session = ports.captureSession();
    const { userId: ownerId } = session;
    if (!ownerId || !ports.sessionStillCurrent(session) || ports.signInNeeded()) return null;
    return ports.isGraceLocked() || !ports.offlineOwnedBy(ownerId) ? null : { session, ownerId };
  }

  function readQueue(ownerId: string): readonly OutboxRow[] | null {
    try {
      return sender.readQueue(ownerId);
    } catch (error) {
      console.warn('[sync-engine] outbox unavailable:', error);
      return null;
    }
  }

  /**
   * The server refuses the employee, but has not ended the session. A new token may be all that is missing; when it is
   * not, only signing in helps, and the employee has to be told.
   */
  async function renewSession(): Promise<void> {
    if (hasRenewed) return ports.setSignInNeeded();
    hasRenewed = (await ports.refreshAccessToken()) !== null;
    if (hasRenewed) scheduleDrain(0);
  }

  function planNext({ stop, nextAt }: PassResult, summary: DrainSummary): void {
    if (summary.done > 0) hasRenewed = false;
    if (stop === 'refused') void renewSession();
    if (stop === 'must_change_pw') {
      ports.setMustChangePassword(true);
      wanted = true; // for the rows that go elsewhere
    }
    if (!summary.offline && nextAt < Number.POSITIVE_INFINITY) scheduleRetryWake(nextAt);
  }

  async function send(summary: DrainSummary): Promise<void> {
    summary.offline = !(await ports.findNetwork());
    const turn = summary.offline ? null : sendingFor();
    const rows = turn && readQueue(turn.ownerId);
    if (!turn || !rows) return;
    if (rows.some((row) => row.status === 'pending') && !(await ports.ensureAccessToken())) {
      summary.offline = !ports.signInNeeded();
      return;
    }
    const result = await sender.run(rows, turn, summary);
    planNext(result, summary);
    status.setState({ lastSyncAt: isoTime(clock.now()), lastError: result.error });
    try {
      ports.pruneDoneOutbox();
    } catch {
      // old rows go after the next pass
    }
  }

  function finish({ offline }: DrainSummary): void {
    running = null;
    refreshSyncCounts();
    showSyncing();
    // the return of the network starts the next one, but a phone that believes itself online hears of no return
    silentPasses = offline && ports.isOnline() ? silentPasses + 1 : 0;
    if (silentPasses > 0) scheduleDrain(backoffMs(silentPasses));
    else if (wanted && !offline) scheduleDrain(0);
    wanted = false;
  }

  /** One pass; a request while one runs is for the one after it. */
  async function drainOnce(): Promise<DrainSummary> {
    const summary: DrainSummary = { processed: 0, done: 0, failed: 0, skipped: 0, offline: false };
    if (ports.isViewingAs()) return summary;
    ports.parkUnservedFailedRowsOnce();
    if (running) {
      wanted = true;
      return summary;
    }
    status.setState({ isSyncing: true });
    running = send(summary)
      .finally(() => finish(summary))
      .then(() => summary);
    return running;
  }

  async function syncNow(): Promise<void> {
    const earlier = running; // has read its rows already
    const ended = await earlier?.catch(() => null);
    if (!ended?.offline) await (running ?? drainOnce());
  }

  async function drainOutbox(): Promise<DrainSummary> {
    const summary = await drainOnce();
    // the system ends the app after a run in the background, and a file on a slow line with it
    for (let file = sender.slowFile(); file; file = sender.slowFile()) {
      await file;
      await syncNow();
    }
    return summary;
  }

  async function drainQuietly(): Promise<void> {
    try {
      await drainOnce();
    } catch (error) {
      console.warn('[sync-engine] drain failed:', messageOf(error));
    }
  }

  return {
    scheduleDrain,
    refreshSyncCounts,
    drainOutbox,
    syncNow,
    /** Resolves when nothing is being sent. Before a sign-out counts what it would lose. */
    async outboxSettled(): Promise<void> {
      for (let work = underway(); work; work = underway()) await work.catch(() => undefined);
    },
    cancelTimers(): void {
      nextDrain.clear();
      retryWake.clear();
    },
    registerSyncHandler: sender.registerSyncHandler,
    setRowFilter: sender.setRowFilter,
  };
}
