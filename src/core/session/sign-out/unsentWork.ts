import { deadline } from '@/core/async/deadline';
import { orElse } from '@/core/async/quietly';
import { getDb } from '@/core/storage/offlineDb';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { LOCAL_IS_OPEN } from '@/core/storage/schema';
import { failedCount, outboxCounts } from '@/core/sync/outbox/outbox';
import { endBackoff } from '@/core/sync/outbox/outboxUpkeep';
import { outboxSettled, syncNow } from '@/core/sync/syncEngine';

import { needSignIn } from '../signInNeeded';
import { useVaultStatus } from '../vaultStatus';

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

/** What is written in an open visit is on this phone alone, though nothing of it waits to be sent. */
export const hasOpenVisit = (): boolean =>
  orElse(() => {
    const sql = `SELECT id FROM local_visits WHERE owner_id = ? AND ${LOCAL_IS_OPEN}`;
    return Boolean(getDb().first(sql, [getOfflineOwner()]));
  }, false);

/** At the employee's word: also what would otherwise wait for minutes after a failed try. */
export async function sendNow(): Promise<{ unsent: number }> {
  try {
    endBackoff();
    await syncNow();
  } catch {
    // the count tells what is left
  }
  if (useVaultStatus.getState().signInNeeded) needSignIn(); // nothing goes out before
  return { unsent: await unsentCount() };
}
