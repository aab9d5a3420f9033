import { realWritePorts } from '@/core/feature/writePorts';
import { isViewingAs } from '@/core/session/view-as/viewAs';
import type { NewMutation } from '@/core/sync/outbox/mutationQueue';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { runForegroundSync, syncNow } from '@/core/sync/syncEngine';
import { clock } from '@/platform/clock/clock';

import { locallyRead, MARK_READ, noteLocalRead } from '../localReads';
import { markReadServed } from './inboxBootstrap';
import { unreadIdsForRef } from './inboxItems';
import { type InboxSnapshot, type InboxSource, realInboxSource } from './inboxSource';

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
  const row = realWritePorts.enqueue(request);
  // a bootstrap that came in the meantime has taken them for sent
  noteLocalRead((request.payload as { ids: readonly string[] }).ids);
  clock.after(SYNC_AFTER_MS, syncSoon);
  return row;
}

function readIds(snapshot: InboxSnapshot): ReadonlySet<string> {
  if (snapshot.gated) return new Set();
  const { inbox, outbox } = snapshot;
  return new Set([...locallyRead(outbox), ...inbox.filter((item) => item.read_at !== null).map(({ id }) => id)]);
}

/** A reader of what a source shows. A screen has one for its life, and flushes it when it goes. */
export function markReaderOf({ read }: Pick<InboxSource, 'read'>): MarkReader {
  return createMarkReader({
    enqueue: realMarkReadEnqueue,
    onMarked: noteLocalRead,
    served() {
      if (isViewingAs()) return false; // looking at a colleague's inbox reads nothing there
      const snapshot = read();
      return !snapshot.gated && markReadServed(snapshot.data);
    },
    alreadyRead: () => readIds(read()),
    setTimer: clock.after,
  });
}

let shared: MarkReader | undefined;

/** Marks all notifications about one thing as read, since its page is open now. Never fails. */
export function markInboxReadByRef(entityRef: string | null | undefined): void {
  try {
    const source = realInboxSource();
    const snapshot = source.read();
    const ids = snapshot.gated ? [] : unreadIdsForRef(snapshot.inbox, entityRef);
    if (ids.length > 0) (shared ??= markReaderOf(source)).mark(ids);
  } catch {
    // the vault is closing
  }
}
