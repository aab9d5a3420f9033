import { lastValue } from '@/core/feature/lastValue';
import { recordOf } from '@/core/feature/parse';
import { listQueued } from '@/core/feature/queued';
import { errorCode } from '@/core/feature/refusal';
import { isUnseen } from '@/core/feature/writePorts';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { readStoredBootstrap } from '@/core/storage/storedBootstrap';
import { parseJson } from '@/core/storage/vault';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { isTheirsAgain, latestByRef } from './data/decisionState';

/** The request waits no more, and what was counted at that time does not know it. */
function hasGone(row: OutboxRow, countedAt: string | null): boolean {
  if (recordOf(recordOf(row.payload)['body'])['decision'] === 'reapprove') return false; // it was not waiting
  if (errorCode(row.last_error) === 'already_decided') return row.updated_at >= (countedAt ?? '');
  return isUnseen(row, countedAt) && !isTheirsAgain(recordOf(parseJson(row.result_json))['data']);
}

/** How many requests were decided since the server counted those that wait. */
export const decidedSince = lastValue(
  (outbox: readonly OutboxRow[], countedAt: string | null): number =>
    [...latestByRef(outbox).values()].filter(({ row }) => hasGone(row, countedAt)).length,
);

/** The same for the counts of the stored bootstrap. */
export const decidedHere = (): number =>
  decidedSince(listQueued(), readStoredBootstrap(getOfflineOwner())?.received_at ?? null);
