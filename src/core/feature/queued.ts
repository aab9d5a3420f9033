import { getOutbox, listOutbox, type OutboxRow } from '@/core/sync/outbox/outbox';
import { comesBack } from '@/core/sync/outbox/retryTimes';

import { lastValue } from './lastValue';

/** A row of the queue as every screen has it: `failed` is what somebody has refused. */
export interface QueuedRow extends OutboxRow {
  /** Tried in vain for so long that it rests until the next return to the app. */
  readonly isResting?: true;
}

/** The engine also notes "failed" when nobody has answered. That one goes again by itself, so it waits. */
export const asTold = (row: OutboxRow): QueuedRow =>
  comesBack(row) ? { ...row, status: 'pending', isResting: true } : row;

const allAsTold = lastValue((rows: readonly OutboxRow[]): readonly QueuedRow[] =>
  rows.some(comesBack) ? rows.map(asTold) : rows,
);

/** The employee's queue, the same list until something is written. Throws while the vault is closed. */
export const listQueued = (): readonly QueuedRow[] => allAsTold(listOutbox());

/** Null when the row is gone. */
export function getQueued(rowId: string): QueuedRow | null {
  const row = getOutbox(rowId);
  return row && asTold(row);
}
