import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { readStoredBootstrap } from '@/core/storage/storedBootstrap';
import { recordOf } from '@/core/sync/record';

/** Founders are marked by the server, and by nothing else: the owner is not one of them. */
export const isFounderFrom = (bootstrapBody: unknown): boolean =>
  recordOf(recordOf(bootstrapBody)['employee'])['is_founder'] === true;

/** Nobody is one while the phone's own data cannot be read. */
export function readIsFounder(): boolean {
  try {
    return isFounderFrom(readStoredBootstrap(getOfflineOwner())?.body);
  } catch {
    return false;
  }
}
