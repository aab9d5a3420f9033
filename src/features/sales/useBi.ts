import { useSyncExternalStore } from 'react';

import { perOwner, useEmployeeTurn } from '@/core/feature/perOwner';
import { clock } from '@/platform/clock/clock';

import { type BiSource, type BiState, type BiStore, createBiStore, initialBiState } from './biStore';
import { type SalesEnv, useSalesEnv } from './session/salesEnv';

type Stores = Partial<Record<BiSource, BiStore>>;

const appStores = perOwner((): Stores => ({}));
const previews = new WeakMap<SalesEnv, Stores>();

function storeOf(source: BiSource, env: SalesEnv | null): BiStore {
  if (env && !previews.has(env)) previews.set(env, {});
  const stores = (env && previews.get(env)) ?? appStores();
  const now = env?.now ?? clock.now;
  const segment = source === 'alpha' && !env ? 'quarter' : 'month';
  return (stores[source] ??= createBiStore({ ...initialBiState(now(), [], segment), ...env?.board?.bi }, now, segment));
}

/** It outlasts the lock, and the next employee starts anew. */
export function useBiStore(source: BiSource = 'alpha'): BiStore {
  useEmployeeTurn();
  return storeOf(source, useSalesEnv());
}

export function useBi(source: BiSource = 'alpha'): readonly [BiState, BiStore['dispatch'], BiStore] {
  const store = useBiStore(source);
  return [useSyncExternalStore(store.subscribe, store.get, store.get), store.dispatch, store];
}
