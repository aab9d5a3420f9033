import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { readStoredBootstrap } from '@/core/storage/storedBootstrap';
import { listVaultItems } from '@/core/storage/vaultItems';
import { enqueueMutation, type NewMutation } from '@/core/sync/mutationQueue';
import { listOutbox, type OutboxRow } from '@/core/sync/outbox';
import { recordOf } from '@/core/sync/record';
import { refreshSyncCounts, runForegroundSync, syncNow } from '@/core/sync/syncEngine';
import { clock } from '@/platform/clock/clock';

import { locallyRead, MARK_READ, noteLocalRead } from './localReads';

/** What is read within this time goes out together. */
export const MARK_READ_WINDOW_MS = 1000;
export const MARK_READ_MAX_IDS = 200;
const SYNC_AFTER_MS = 2500;

interface Ports {
  enqueue(request: NewMutation): unknown;
  /** Told at once, before anything is queued. */
  onMarked?(ids: readonly string[]): void;
  /** Whether the server takes the change. */
  served(): boolean;
  alreadyRead(): ReadonlySet<string>;
  /** Returns the function that cancels the timer. */
  setTimer(ms: number, callback: () => void): () => void;
}

/** Marks notifications as read: at once for the eye, and a moment later for the server. */
export function createMarkReader({ enqueue, onMarked, served, alreadyRead, setTimer }: Ports) {
  const pending = new Set<string>();
  let cancelTimer: (() => void) | null = null;

  function flush(): void {
    cancelTimer?.();
    cancelTimer = null;
    if (pending.size === 0) return;
    const ids = [...pending];
    pending.clear();
    if (!served()) return;
    const read = alreadyRead();
    const fresh = ids.filter((id) => !read.has(id));
    try {
      for (let at = 0; at < fresh.length; at += MARK_READ_MAX_IDS) {
        enqueue({ type: MARK_READ, payload: { ids: fresh.slice(at, at + MARK_READ_MAX_IDS) }, expectedVersion: null });
      }
    } catch {
      // the vault is locked; they come back as unread, and nothing is lost
    }
  }

  return {
    flush,
    mark(ids: readonly string[]): void {
      if (!served()) return;
      const read = alreadyRead();
      const fresh = ids.filter((id) => id && !read.has(id) && !pending.has(id));
      for (const id of fresh) pending.add(id);
      if (fresh.length > 0) onMarked?.(fresh);
      if (pending.size > 0) cancelTimer ??= setTimer(MARK_READ_WINDOW_MS, flush);
    },
  };
}

export type MarkReader = ReturnType<typeof createMarkReader>;

const syncSoon = () =>
  void syncNow()
    .then(() => runForegroundSync())
    .catch(() => undefined);

/** Queues the change, and asks the server for its counts once it is there. */
export function realMarkReadEnqueue(request: NewMutation): OutboxRow {
  const row = enqueueMutation(request);
  // a bootstrap that came in the meantime has taken them for sent
  noteLocalRead((request.payload as { ids: readonly string[] }).ids);
  refreshSyncCounts();
  clock.after(SYNC_AFTER_MS, syncSoon);
  return row;
}

function isServed(): boolean {
  const { supported_mutations: supported } = recordOf(readStoredBootstrap(getOfflineOwner())?.body);
  return Array.isArray(supported) && supported.includes(MARK_READ);
}

function readSoFar(): ReadonlySet<string> {
  const inbox = listVaultItems('inbox', getOfflineOwner());
  const known = inbox.filter(({ data }) => recordOf(data)['read_at']).map(({ id }) => id);
  return new Set([...locallyRead(listOutbox()), ...known]);
}

/** One for the life of a screen, which flushes it when it goes. */
export const realMarkReader = (): MarkReader =>
  createMarkReader({
    enqueue: realMarkReadEnqueue,
    onMarked: noteLocalRead,
    served: isServed,
    alreadyRead: readSoFar,
    setTimer: clock.after,
  });
