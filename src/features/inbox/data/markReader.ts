import { createMarkReader, type MarkReader } from '@/core/feature/markReader';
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

const SYNC_AFTER_MS = 2500;

const syncSoon = () =>
  void syncNow()
    .then(() => runForegroundSync())
    .catch(() => undefined);

/** Queues the change, and asks the server for its counts once it is there. */
function realMarkReadEnqueue(request: NewMutation): OutboxRow {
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
  return createMarkReader(
    {
      enqueue: realMarkReadEnqueue,
      onMarked: noteLocalRead,
      served() {
        if (isViewingAs()) return false; // looking at a colleague's inbox reads nothing there
        const snapshot = read();
        return !snapshot.gated && markReadServed(snapshot.data);
      },
      alreadyRead: () => readIds(read()),
      setTimer: clock.after,
    },
    MARK_READ,
  );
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
