import { createEmitter } from '@/core/async/emitter';
import { liveDecisionIn } from '@/core/sync/outbox/liveDecision';
import { discard, enqueueMutation, resubmit } from '@/core/sync/outbox/mutationQueue';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { refreshSyncCounts, scheduleDrain } from '@/core/sync/syncEngine';
import { discardLoneFile, isLoneFile } from '@/core/sync/uploads/loneFile';

import { recordOf } from './parse';
import { getQueued, listQueued, type QueuedRow } from './queued';

const writes = createEmitter();

/** Screens read anew: one change taken back and another queued leave the counts of the queue as they were. */
export const onWritten = writes.on;

function changed(): void {
  refreshSyncCounts();
  writes.emit();
}

/** Runs a write of the queue, and tells the screens. */
const telling =
  <Args extends unknown[], Result>(write: (...args: Args) => Result) =>
  (...args: Args): Result => {
    const result = write(...args);
    changed();
    return result;
  };

const LIVE: ReadonlySet<OutboxRow['status']> = new Set(['pending', 'inflight', 'parked'] as const);
/** Whether a row of that status goes to the server by itself. */
export const isLive = (status: OutboxRow['status']): boolean => LIVE.has(status);

/**
 * For rows that stand beside a server's list: it waits, or was sent after that list came. Left out as soon as it is sent,
 * it would be in neither until the next list, which may be lost. Sent rows stay in the queue for a week.
 */
export const isUnseen = ({ status, updated_at: at }: OutboxRow, listAt: string | null): boolean =>
  isLive(status) || (status === 'done' && at >= (listAt ?? ''));

/** Whether a corrected change may keep this upload: one that has failed for good, or is gone, would take it down too. */
export const isUsableUpload = (status: OutboxRow['status'] | null): boolean =>
  status !== null && (isLive(status) || status === 'done' || status === 'expired');

/**
 * Whether a change of this type, with this value in its body, is still on its way, or whatever else `counts` (see
 * `isUnseen`).
 */
export const hasLiveIn = (
  outbox: readonly OutboxRow[],
  type: string,
  key: string,
  value: unknown,
  counts = ({ status }: OutboxRow) => isLive(status),
): boolean =>
  outbox.some((row) => row.entity === type && counts(row) && recordOf(recordOf(row.payload)['body'])[key] === value);

/**
 * How a feature changes something: on the phone at once, at the server whenever there is a line. Each feature takes the
 * few that it needs (`Pick<WritePorts, …>`).
 */
export const realWritePorts = {
  /** Throws `vault_unavailable` when nothing can be stored now. */
  enqueue: telling(enqueueMutation),
  /** Sends a corrected change in place of one that came back. */
  resubmit: telling(resubmit),
  /** Takes a change back, unless it is being sent or was sent. */
  discard: telling((rowId: string): void => {
    const row = getQueued(rowId);
    if (!row || !isLoneFile(row)) discard(rowId);
    else if (row.status !== 'inflight') discardLoneFile(row);
  }),
  outbox: (): readonly QueuedRow[] => listQueued(),
  /** Null when the row is gone. */
  statusOf: (rowId: string): OutboxRow['status'] | null => getQueued(rowId)?.status ?? null,
  /** Whether a decision on the item still has to reach the server. */
  liveDecision: (entityRef: string): boolean => liveDecisionIn(listQueued(), entityRef),
  hasLive: (type: string, key: string, value: unknown): boolean => hasLiveIn(listQueued(), type, key, value),
  /** For who writes to the queue in another way. */
  changed,
  drainSoon: (): void => scheduleDrain(),
};

export type WritePorts = typeof realWritePorts;
