import { useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';

import { useGate } from '@/core/feature/useGate';
import { viewContext } from '@/core/format/viewContext';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { listVaultItems, type VaultItem } from '@/core/storage/vaultItems';
import { listOutbox } from '@/core/sync/outbox';
import { useSyncStatus } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

import { isReadHere, localReadCount, locallyRead, onLocalReadsChanged } from '../localReads';
import { type InboxRow, inboxRow } from './inboxRow';

interface Inbox {
  readonly items: readonly VaultItem[];
  /** Written only for the rows in view: a phone keeps half a year of them. */
  rowOf(item: VaultItem): InboxRow;
}

const NOTHING: readonly VaultItem[] = [];

/** The notifications that the phone holds. Read anew after every sync. */
export function useInbox(): Inbox {
  useTranslation(); // draws again in the other language
  useSyncStatus();
  useSyncExternalStore(onLocalReadsChanged, localReadCount, localReadCount);
  const isOpen = useGate() === 'open';
  const read = isOpen ? locallyRead(listOutbox()) : new Set<string>();
  const ctx = viewContext(clock.now());
  return {
    items: isOpen ? listVaultItems('inbox', getOfflineOwner()) : NOTHING,
    rowOf: (item) => inboxRow(ctx, item, isReadHere(item.id) || read.has(item.id)),
  };
}
