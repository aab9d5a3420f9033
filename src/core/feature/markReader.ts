import type { MutationType, NewMutation } from '@/core/sync/outbox/mutationQueue';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { recordOf } from './parse';

/** What is read within this time goes out together. */
export const MARK_READ_WINDOW_MS = 1000;
export const MARK_READ_MAX_IDS = 200;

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

/** Marks notifications or posts as read: at once for the eye, and a moment later for the server. */
export function createMarkReader({ enqueue, onMarked, served, alreadyRead, setTimer }: Ports, type: MutationType) {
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
        enqueue({ type, payload: { ids: fresh.slice(at, at + MARK_READ_MAX_IDS) }, expectedVersion: null });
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

/** What a queued change of this type marks as read. */
export function markedBy({ entity, payload }: Pick<OutboxRow, 'entity' | 'payload'>, type: string): readonly string[] {
  if (entity !== type) return [];
  const { body, ids = recordOf(body)['ids'] } = recordOf(payload);
  return Array.isArray(ids) ? ids.filter((id) => typeof id === 'string') : [];
}

/** Everything that was read on this phone, as long as the queue remembers it. */
export const locallyMarked = (
  outbox: readonly Pick<OutboxRow, 'entity' | 'status' | 'payload'>[],
  type: string,
): ReadonlySet<string> => new Set(outbox.flatMap((row) => (row.status === 'superseded' ? [] : markedBy(row, type))));
