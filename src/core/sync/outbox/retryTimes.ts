import type { OutboxRow } from './outbox';
import { TRANSIENT_PREFIX } from './outcome';

const FIRST_WAIT_MS = 5000;
const LONGEST_WAIT_MS = 600_000;
/** Passing failures, over about half an hour, until a row counts as failed. */
export const MAX_ATTEMPTS = 10;

/** How long to wait after so many failures. */
export const backoffMs = (attempts: number): number => Math.min(FIRST_WAIT_MS * 2 ** (attempts - 1), LONGEST_WAIT_MS);

/** From when on a waiting row may be sent, in epoch milliseconds. */
export function dueAt(row: Pick<OutboxRow, 'attempt_count' | 'next_attempt_at' | 'updated_at'>, now: number): number {
  const changedAt = Date.parse(row.updated_at);
  // the phone's clock was set back: by the new time the row would wait for as long as that
  if (changedAt > now) return 0;
  const backoff = row.attempt_count > 0 ? changedAt + backoffMs(row.attempt_count) : 0;
  // a time that cannot be read holds nothing back
  return Math.max(backoff || 0, Date.parse(row.next_attempt_at ?? '') || 0);
}

/** It was sent, and nobody knows what became of it: the server may have it, though it waits here as before. */
export const mayHaveArrived = ({ last_error: error }: Pick<OutboxRow, 'last_error'>): boolean =>
  Boolean(error?.startsWith(TRANSIENT_PREFIX));

/** Failed for a passing reason: the next return to the app takes it back. The errors of legacy rows have no prefix. */
export const comesBack = (row: OutboxRow): boolean =>
  row.status === 'failed' && (row.kind === 'bff' ? mayHaveArrived(row) : row.attempt_count >= MAX_ATTEMPTS);
