import { createEmitter } from '@/core/async/emitter';
import { failureOf, isWithdrawn } from '@/core/feature/failureOf';
import type { KvStore } from '@/core/storage/memoryKv';

import { decodeRead, encodeRead, KEPT_KEYS, persistKeyFor, TODAY_KEY } from './keptReads';

const READ_FRESH_MS = 45_000;
const MAX_ENTRIES = 40;

export const isFresh = (at: number, now: number, window = READ_FRESH_MS): boolean =>
  at > 0 && now >= at && now - at < window;

export interface MemoEntry<Value = unknown> {
  /** Undefined until an answer came, and once it was withdrawn; null is an answer. */
  readonly value?: Value;
  /** When it was fetched. */
  readonly at: number;
  /** How many writes there had been by then; -1 for a copy from before the start. */
  readonly writes: number;
  /** Of the last request. */
  readonly failure: { readonly error: unknown } | null;
  readonly asking: boolean;
}
const EMPTY: MemoEntry<never> = { at: 0, writes: -1, failure: null, asking: false };

export interface MemoPorts {
  kv(): KvStore | null;
  now(): number;
  /** False once another employee has the phone: nothing more is asked, sent or stored then. */
  isCurrent(): boolean;
}

interface Asking {
  /** In place of joining the request that runs. */
  readonly own?: boolean;
  readonly quiet?: boolean;
}

/** The last answers of one account on the purchase-order side. Screens follow their key, so a patch shows everywhere. */
export function createReadMemo(owner: string | null, ports: MemoPorts) {
  const entries = new Map<string, MemoEntry>();
  const requests = new Map<string, Promise<void>>();
  const edits = new Map<string, Promise<unknown>>();
  const changes = createEmitter();
  let loadToday: (() => Promise<unknown>) | null = null;
  let writes = 0;

  function withCopy<Result>(key: string, work: (kv: KvStore, name: string) => Result): Result | null {
    const name = persistKeyFor(key, owner);
    try {
      const kv = name && ports.isCurrent() ? ports.kv() : null;
      return kv && name ? work(kv, name) : null;
    } catch {
      return null; // the memory goes on without its copy
    }
  }

  function get<Value>(key: string): MemoEntry<Value> {
    if (!entries.has(key) && KEPT_KEYS.includes(key))
      entries.set(key, { ...EMPTY, ...withCopy(key, (kv, name) => decodeRead(key, kv.getString(name))) });
    return (entries.get(key) ?? EMPTY) as MemoEntry<Value>;
  }

  function put(key: string, change: Partial<MemoEntry>): void {
    const entry = { ...get(key), ...change };
    entries.delete(key);
    entries.set(key, entry);
    const oldest = entries.size > MAX_ENTRIES && [...entries.keys()].find((each) => !KEPT_KEYS.includes(each));
    if (oldest) entries.delete(oldest);
    if ('value' in change) withCopy(key, (kv, name) => kv.set(name, encodeRead(key, entry.value, entry.at)));
    changes.emit();
  }

  async function answer(key: string, load: () => Promise<unknown>, isLatest: () => boolean): Promise<void> {
    while (isLatest()) {
      const before = writes;
      const value = await load();
      if (!isLatest()) return;
      if (before === writes && edits.size === 0) return put(key, { value, at: ports.now(), writes });
      // it may be from before a change, and would wipe what that change has painted
      if (before === writes && get(key).value === undefined) put(key, { value });
      await Promise.allSettled(edits.values());
    }
  }

  /** Never rejects: a failure is noted in the entry, and with `quiet` stays there until a try succeeds. */
  function read(key: string, load: () => Promise<unknown>, { own = false, quiet = false }: Asking = {}): Promise<void> {
    const running = requests.get(key);
    if (running && !own) return running;
    if (key === TODAY_KEY) loadToday = load;
    const isLatest = (): boolean => ports.isCurrent() && requests.get(key) === request;
    const end = (failure: MemoEntry['failure']) => {
      if (!isLatest()) return;
      requests.delete(key);
      const isGone = failure !== null && isWithdrawn(failureOf(failure.error));
      put(key, { failure, asking: false, ...(isGone && { value: undefined }) });
    };
    const request: Promise<void> = Promise.resolve()
      .then(() => answer(key, load, isLatest))
      .then(
        () => end(null),
        (error: unknown) => end({ error }),
      );
    requests.set(key, request);
    put(key, { ...(!quiet && { failure: null }), asking: true });
    return request;
  }

  return {
    subscribe: changes.on,
    get,
    read,
    writes: () => writes,
    readIfStale(key: string, load: () => Promise<unknown>, window?: number): Promise<void> {
      const entry = get(key);
      return entry.writes === writes && isFresh(entry.at, ports.now(), window) ? Promise.resolve() : read(key, load);
    },
    /** Changes every value whose key begins so. It keeps its age. */
    patch<Value>(prefix: string, change: (value: Value) => Value): void {
      for (const key of new Set([...KEPT_KEYS, ...entries.keys()])) {
        const value = key.startsWith(prefix) ? get<Value | null>(key).value : null;
        if (value) put(key, { value: change(value) });
      }
    },
    /** The server has changed, or may have: every read is stale, and Today, which the hub counts from, is read again. */
    wrote(): void {
      writes++;
      changes.emit();
      if (loadToday) void read(TODAY_KEY, loadToday);
    },
    /** Runs after the earlier edits of the same record. Until it ends, no answer replaces what is shown. */
    inTurn<Result>(id: string, work: () => Promise<Result>): Promise<Result | null> {
      const mine = Promise.allSettled([edits.get(id)])
        .then(() => (ports.isCurrent() ? work() : null))
        .finally(() => edits.get(id) === mine && edits.delete(id));
      edits.set(id, mine);
      return mine;
    },
    removeCopies(): void {
      for (const key of KEPT_KEYS) withCopy(key, (kv, name) => kv.remove(name));
    },
  };
}
export type ReadMemo = ReturnType<typeof createReadMemo>;
