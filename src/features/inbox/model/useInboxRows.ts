import { useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';

import { useGate } from '@/core/feature/useGate';
import { viewContext } from '@/core/format/viewContext';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { listVaultItems } from '@/core/storage/vaultItems';
import { listOutbox } from '@/core/sync/outbox';
import { useSyncStatus } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

import { isReadHere, localReadCount, locallyRead, onLocalReadsChanged } from '../localReads';
import { type InboxRow, inboxRows } from './inboxRows';

/** The notifications that the phone holds. Read anew after every sync. */
export function useInboxRows(): readonly InboxRow[] {
  useTranslation(); // draws again in the other language
  useSyncStatus();
  useSyncExternalStore(onLocalReadsChanged, localReadCount, localReadCount);
  if (useGate() !== 'open') return [];
  const read = locallyRead(listOutbox());
  const isRead = (id: string) => isReadHere(id) || read.has(id);
  return inboxRows(viewContext(clock.now()), listVaultItems('inbox', getOfflineOwner()), isRead);
}
