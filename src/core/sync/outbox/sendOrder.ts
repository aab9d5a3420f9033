import { BFF_MUTATION_OP } from './mutationQueue';
import type { OutboxRow } from './outbox';

export const MAX_PARALLEL_SENDS = 4;

const MARKS = new Set(['inbox.mark_read', 'news.mark_read']);
/** Each lays itself over the earlier ones, so an old one that came last would win. */
const SETTINGS = new Set(['prefs.update', 'home.shortcuts.set']);
/** The phone sends them by the way, for nobody who waits for it. */
export const isByTheWay = (type: string): boolean => MARKS.has(type) || SETTINGS.has(type);

/**
 * Rows with different keys may be sent at the same time: they are many, small, and cannot get in each other's way. Null
 * goes alone.
 */
export function parallelKey(
  row: Pick<OutboxRow, 'depends_on' | 'entity' | 'id' | 'kind' | 'operation'>,
): string | null {
  if (row.kind !== 'bff' || row.operation !== BFF_MUTATION_OP || row.depends_on?.length) return null;
  if (MARKS.has(row.entity)) return `${row.entity}:${row.id}`;
  return row.entity === 'prefs.update' ? row.entity : null;
}

const subjects = new Map<string, (row: OutboxRow) => string>();

/** In an area's `install`: rows of these types (their `entity`) for which `of` gives the same text keep their order. */
export function setSubject(types: readonly string[], of: (row: OutboxRow) => string): void {
  for (const type of types) subjects.set(type, of);
}

/** Rows about the same thing never overtake each other, also when one has to be tried again. */
export const subjectOf = (row: OutboxRow): string =>
  subjects.get(row.entity)?.(row) ?? (SETTINGS.has(row.entity) ? row.entity : row.client_uuid);

/** The sends that run beside each other. */
export function createLanes() {
  const busy = new Map<string, Promise<void>>();
  return {
    /** Waits until a row with this key may go. */
    async enter(key: string | null): Promise<void> {
      const others = key === null || busy.has(key) ? 0 : MAX_PARALLEL_SENDS - 1;
      while (busy.size > others) await Promise.race(busy.values());
    },
    /** `sending` must not fail. */
    add(key: string, sending: Promise<void>): void {
      busy.set(
        key,
        sending.then(() => void busy.delete(key)),
      );
    },
    async settleAll(): Promise<void> {
      await Promise.all(busy.values());
    },
  };
}
