import { useCallback, useSyncExternalStore } from 'react';

import { createEmitter } from '@/core/async/emitter';
import { lastValue } from '@/core/feature/lastValue';
import { employeeTurn } from '@/core/feature/perOwner';
import { realReadPorts } from '@/core/feature/readPorts';

import { draftKey, EMPTY_DRAFT, parseDraft, serializeDraft, type TargetsDraft } from './draft';

interface Ports {
  owner(): string | null;
  /** Another object once somebody else has the phone, or its data was deleted. */
  turn(): object;
  get(owner: string, key: string): { readonly body: unknown } | null;
  put(owner: string, key: string, body: unknown, at: string): unknown;
  now(): number;
}

/** Drafts are written at every change, whole: they outlast the screens and a restart. */
export function createDraftStore(ports: Ports) {
  const changes = createEmitter();
  const memoryOf = lastValue((_turn: object) => new Map<string, TargetsDraft>());
  const owner = (): string | null => ports.owner() || null;
  function read(id: string, key: string): unknown {
    try {
      return ports.get(id, key)?.body ?? null;
    } catch {
      return null;
    }
  }

  return {
    subscribe: changes.on,
    /** The same object until the next `set`. */
    get(brand: string, period: string): TargetsDraft {
      const id = owner();
      if (!id) return EMPTY_DRAFT;
      const key = draftKey(brand, period);
      const memory = memoryOf(ports.turn());
      const draft = memory.get(key) ?? parseDraft(read(id, key));
      memory.set(key, draft);
      return draft;
    },
    set(brand: string, period: string, draft: TargetsDraft): void {
      const id = owner();
      if (!id) return;
      const key = draftKey(brand, period);
      memoryOf(ports.turn()).set(key, draft);
      try {
        ports.put(id, key, serializeDraft(draft), new Date(ports.now()).toISOString());
      } catch {
        // it stays in memory for as long as the app runs
      }
      changes.emit();
    },
  };
}

const store = createDraftStore({
  owner: realReadPorts.owner,
  turn: employeeTurn,
  get: realReadPorts.readCached,
  put: realReadPorts.writeCached,
  now: realReadPorts.now,
});

type Change = (draft: TargetsDraft) => TargetsDraft;

/**
 * The draft of one brand and month, and how it is changed. Only for screens inside `SalesRoute`: behind the lock a
 * stored draft cannot be read, and would pass for an empty one.
 */
export function useTeamDraft(brand: string | null, period: string): readonly [TargetsDraft, (change: Change) => void] {
  const read = () => (brand ? store.get(brand, period) : EMPTY_DRAFT);
  const draft = useSyncExternalStore(store.subscribe, read, read);
  const change = useCallback(
    (next: Change) => {
      if (brand) store.set(brand, period, next(store.get(brand, period)));
    },
    [brand, period],
  );
  return [draft, change];
}
