import { listOf, recordOf, textOf } from '@/core/feature/parse';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { readCached } from '@/core/storage/readCache';

/** In the read cache: the clients that were made on the phone and are not on the server yet. */
export const PENDING_KEY = 'local:field-pending-clients';

/** The outbox row that creates this client. Whatever is about the client waits for it. */
export function pendingCreateOp(clientId: string | null | undefined): string | null {
  if (!clientId) return null;
  const pending = listOf(readCached(getOfflineOwner(), PENDING_KEY)?.body, recordOf);
  return textOf(pending.find(({ id }) => id === clientId)?.['pending_op_id']);
}
