import { recordOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { useAuthStore } from '@/core/session/sessionStore';
import type { SessionKind } from '@/core/session/tokens/accessToken';
import { type LibraryState, useVaultStatus } from '@/core/session/vaultStatus';
import { isViewingAs } from '@/core/session/view-as/viewAs';
import { oldDocumentFiles, removeOldDocuments, storedBytes } from '@/core/sync/library/libraryFiles';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { prefsPorts } from '@/core/sync/preferences/prefsPorts';
import { unknownPrefs } from '@/core/sync/preferences/unknownPrefs';
import { isRecord } from '@/core/sync/record';
import { applyLanguage } from '@/features/access/applyLanguage';

import { applyPrefs, parsePrefs } from './notificationPrefs';

/** The files that the phone keeps for offline use. */
export interface LibraryStatus {
  readonly state: LibraryState;
  readonly pendingBytes: number;
  readonly storedBytes: number;
  /** Of old documents, which the employee may give up for room. */
  readonly oldBytes: number;
}

const { gate, owner, readStoredBootstrap, onBootstrapStored, listOutbox, request } = realReadPorts;

/**
 * The server's word, and over it what was changed here since. A change that the server has refused is not among them,
 * so its switch goes back.
 */
function localPrefs(): unknown {
  const stored = readStoredBootstrap(owner());
  const served = recordOf(stored?.body)['notification_prefs'];
  // those are the owner's, also while he looks at somebody else's app
  const pending = isViewingAs() ? null : prefsPorts.readPending();
  const queued = unknownPrefs(listOutbox(), Date.parse(stored?.received_at ?? '1970'));
  const changes = [...queued, pending].filter(isRecord);
  if (!isRecord(served) && changes.length === 0) return null;
  return changes.reduce(applyPrefs, parsePrefs(served));
}

function library(ownerId: string): LibraryStatus {
  const { library: state, libraryPendingBytes: pendingBytes } = useVaultStatus.getState();
  const oldBytes = oldDocumentFiles(ownerId).reduce((sum, { bytes_stored: bytes }) => sum + bytes, 0);
  return { state, pendingBytes, storedBytes: storedBytes(ownerId), oldBytes };
}

/** What the Me screens need of the phone and of the server. */
export const realMePorts = {
  gate,
  /** The employee to whom the data on the phone belongs. */
  owner,
  readStoredBootstrap,
  /** Told whenever a bootstrap was stored or confirmed. Returns the function that ends the subscription. */
  onBootstrapStored,
  /** Null while there is nothing to say but the defaults. */
  localPrefs,
  library,
  listOutbox: (): readonly OutboxRow[] => listOutbox(),
  sessionKind: (): SessionKind => useAuthStore.getState().sessionKind ?? 'legacy',
  /** For the time before the first bootstrap. */
  fallbackName: (): string | null => useAuthStore.getState().user?.full_name || null,
  /** Answers how many bytes were freed. */
  removeOldDocuments: (ownerId: string): number => removeOldDocuments(ownerId),
  fetchSampleApprovers: (): Promise<unknown> => request('GET', '/sample-approvers'),
  applyLanguage,
};

export type MePorts = typeof realMePorts;
