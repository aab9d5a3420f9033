import { deadline } from '@/core/async/deadline';
import { failedCount, outboxCounts } from '@/core/sync/outbox/outbox';
import { endBackoff } from '@/core/sync/outbox/outboxUpkeep';
import { outboxSettled, syncNow } from '@/core/sync/syncEngine';

/** A slow line may take minutes for one file. What is still under way then counts as unsent. */
const LONGEST_WAIT_MS = 3000;

/** Changes that a sign-out would lose; 0 when the database cannot be read. */
export function waitingCount(): number {
  try {
    return outboxCounts().waiting + failedCount();
  } catch {
    return 0;
  }
}

/** The same, once what is being sent has arrived. */
export async function unsentCount(): Promise<number> {
  await deadline(outboxSettled(), LONGEST_WAIT_MS, () => undefined);
  return waitingCount();
}

/** At the employee's word: also what would otherwise wait for minutes after a failed try. */
export async function sendNow(): Promise<{ unsent: number }> {
  try {
    endBackoff();
    await syncNow();
  } catch {
    // the count tells what is left
  }
  return { unsent: await unsentCount() };
}
