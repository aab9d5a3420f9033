import { useSyncExternalStore } from 'react';

import { createEmitter } from '@/core/async/emitter';
import { numberOf, recordOf } from '@/core/feature/parse';
import { onEmployeeChange, perOwner } from '@/core/feature/perOwner';
import { storedJson } from '@/core/feature/storedJson';
import { getVaultKv } from '@/core/storage/storage';
import { clock } from '@/platform/clock/clock';

import { type PoHome, readHome } from './account';
import { createReadMemo, type MemoPorts, type ReadMemo } from './readMemo';

const PO_CACHE_KEY = 'po_home_v1';

export type PoHomeCache =
  | { readonly state: 'linked'; readonly home: PoHome; readonly at: number }
  | { readonly state: 'not_linked'; readonly at: number };

function parsePoCache(stored: unknown): PoHomeCache | null {
  const { state, ...rest } = recordOf(stored);
  const [home, at] = [readHome(rest['home']), numberOf(rest['at']) ?? 0];
  if (state === 'linked') return home && { state, home, at };
  return state === 'not_linked' ? { state, at } : null;
}

interface SessionState {
  readonly cache: PoHomeCache | null;
  readonly memo: ReadMemo;
  /** The last refresh of the home came to nothing. */
  readonly homeFailure: { readonly error: unknown } | null;
  /** When an upload last started the tracking of a shipment; 0 for never. */
  readonly trackingAt: number;
}

const accountOf = (cache: PoHomeCache | null) => (cache?.state === 'linked' ? cache.home.user_id : null);

/** All that the area remembers of one employee. A late answer lands in the session that asked, which nobody reads any more. */
export function createPoSession(ports: MemoPorts) {
  const changes = createEmitter();
  const stored = storedJson(PO_CACHE_KEY, parsePoCache, () => (ports.isCurrent() ? ports.kv() : null));

  function memoFor(cache: PoHomeCache | null): ReadMemo {
    const memo = createReadMemo(accountOf(cache), {
      ...ports,
      isCurrent: () => ports.isCurrent() && state.memo === memo,
    });
    return memo;
  }
  const first = stored.get();
  let state: SessionState = { cache: first, memo: memoFor(first), homeFailure: null, trackingAt: 0 };

  function set(change: Partial<SessionState>): void {
    state = { ...state, ...change };
    changes.emit();
  }

  return {
    subscribe: changes.on,
    state: () => state,
    isCurrent: () => ports.isCurrent(),
    set,
    /** Null: the account is not linked. What was read for another account goes with it. */
    rememberHome(home: PoHome | null): void {
      const at = ports.now();
      const cache: PoHomeCache = home ? { state: 'linked', home, at } : { state: 'not_linked', at };
      const isSame = accountOf(cache) === accountOf(state.cache);
      if (!isSame) state.memo.removeCopies();
      stored.set(cache);
      set({ cache, homeFailure: null, memo: isSame ? state.memo : memoFor(cache) });
    },
    homeAskedAt: 0,
    homeRequest: null as Promise<void> | null,
    /** When the server last turned out to have no Today of its own. */
    fellBackAt: 0,
  };
}
export type PoSession = ReturnType<typeof createPoSession>;

const held = perOwner((): { kv?: unknown; session?: PoSession } => ({}));

/** The session belongs to the employee and also to the store, since view-as swaps the store. */
export function poSession(): PoSession {
  const own = held();
  const kv = getVaultKv();
  if (!own.session || own.kv !== kv) {
    own.kv = kv;
    own.session = createPoSession({
      kv: () => kv,
      now: clock.now,
      isCurrent: () => held() === own && getVaultKv() === kv,
    });
  }
  return own.session;
}

export function usePoSession(): SessionState {
  const { subscribe, state } = useSyncExternalStore(onEmployeeChange, poSession, poSession);
  return useSyncExternalStore(subscribe, state, state);
}

export const usePoCache = (): PoHomeCache | null => usePoSession().cache;

export function usePoHome(): PoHome | null {
  const cache = usePoCache();
  return cache?.state === 'linked' ? cache.home : null;
}
