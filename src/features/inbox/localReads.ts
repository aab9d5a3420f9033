import { createEmitter } from '@/core/async/emitter';
import { locallyMarked, markedBy } from '@/core/feature/markReader';
import { perOwner } from '@/core/feature/perOwner';
import { listQueued } from '@/core/feature/queued';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

export const MARK_READ = 'inbox.mark_read';

type Row = Pick<OutboxRow, 'entity' | 'status' | 'payload'>;

/** The notifications that a queued change marks as read. */
const idsIn = (row: Row): readonly string[] => markedBy(row, MARK_READ);

/** Everything that was read on this phone, as long as the queue remembers it. */
export const locallyRead = (outbox: readonly Row[]): ReadonlySet<string> => locallyMarked(outbox, MARK_READ);

/** What was read here while the server still counts it as unread. */
export function createLocalReads() {
  let reads: ReadonlySet<string> = new Set();
  function become(next: ReadonlySet<string>): boolean {
    if (next.size === reads.size) return false;
    reads = next;
    return true;
  }
  return {
    size: (): number => reads.size,
    has: (id: string): boolean => reads.has(id),
    /** The same set until it changes. */
    all: (): ReadonlySet<string> => reads,
    /** Answers whether anything is new. */
    note: (ids: readonly string[]): boolean => become(new Set([...reads, ...ids.filter(Boolean)])),
    /** Forgets what is not on its way any more. Answers whether there was any. */
    settle(outbox: readonly Row[]): boolean {
      if (reads.size === 0) return false;
      const onTheWay = new Set(
        outbox.filter(({ status }) => status === 'pending' || status === 'inflight').flatMap(idsIn),
      );
      return become(new Set([...reads].filter((id) => onTheWay.has(id))));
    },
  };
}

const reads = perOwner(createLocalReads);
const changes = createEmitter();

export const localReadCount = (): number => reads().size();
export const localReads = (): ReadonlySet<string> => reads().all();
export const onLocalReadsChanged = changes.on;

/** The server's count of unread notifications, less those that were read here since. */
export const adjustedUnread = (serverCount: number, localCount: number): number =>
  Math.max(0, serverCount - localCount);

export function noteLocalRead(ids: readonly string[]): void {
  if (reads().note(ids)) changes.emit();
}

export function settleLocalReads(): void {
  try {
    if (reads().settle(listQueued())) changes.emit();
  } catch {
    // the vault is locked: the next bootstrap tries again
  }
}
