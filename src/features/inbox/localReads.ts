import { createEmitter } from '@/core/async/emitter';
import { listOutbox, type OutboxRow } from '@/core/sync/outbox';

export const MARK_READ = 'inbox.mark_read';

type Row = Pick<OutboxRow, 'entity' | 'status' | 'payload'>;

/** The notifications that a queued change marks as read. */
export function idsIn({ entity, payload }: Pick<Row, 'entity' | 'payload'>): readonly string[] {
  if (entity !== MARK_READ) return [];
  const { body, ids = (body as { ids?: unknown } | undefined)?.ids } = (payload ?? {}) as Record<string, unknown>;
  return Array.isArray(ids) ? ids.filter((id) => typeof id === 'string') : [];
}

/** Everything that was read on this phone, as long as the queue remembers it. */
export const locallyRead = (outbox: readonly Row[]): ReadonlySet<string> =>
  new Set(outbox.filter(({ status }) => status !== 'superseded').flatMap(idsIn));

/** What was read here while the server still counts it as unread. */
export function createLocalReads() {
  const reads = new Set<string>();
  return {
    size: (): number => reads.size,
    has: (id: string): boolean => reads.has(id),
    /** Answers whether anything is new. */
    note(ids: readonly string[]): boolean {
      const before = reads.size;
      for (const id of ids) if (id) reads.add(id);
      return reads.size > before;
    },
    /** Forgets what is not on its way any more. Answers whether there was any. */
    settle(outbox: readonly Row[]): boolean {
      const before = reads.size;
      if (before === 0) return false;
      const onTheWay = new Set(
        outbox.filter(({ status }) => status === 'pending' || status === 'inflight').flatMap(idsIn),
      );
      for (const id of reads) if (!onTheWay.has(id)) reads.delete(id);
      return reads.size < before;
    },
  };
}

const reads = createLocalReads();
const changes = createEmitter();

export const localReadCount = reads.size;
export const isReadHere = reads.has;
export const onLocalReadsChanged = changes.on;

export function noteLocalRead(ids: readonly string[]): void {
  if (reads.note(ids)) changes.emit();
}

export function settleLocalReads(): void {
  try {
    if (reads.settle(listOutbox())) changes.emit();
  } catch {
    // the vault is locked: the next bootstrap tries again
  }
}
