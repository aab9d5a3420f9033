import { useSyncExternalStore } from 'react';

import { perOwner, useEmployeeTurn } from '@/core/feature/perOwner';

import { type SalesEnv, useSalesEnv } from './salesEnv';
import { createSessionStore, DEFAULT_SESSION, type SessionStore, type VendaroSession } from './vendaroSession';

const appSession = perOwner(() => createSessionStore());
const previews = new WeakMap<SalesEnv, SessionStore>();

/** The employee's one store; a preview has its own, so that its filters stay in it. */
export function useSessionStore(): SessionStore {
  const env = useSalesEnv();
  useEmployeeTurn();
  if (!env) return appSession();
  if (!previews.has(env)) previews.set(env, createSessionStore({ ...DEFAULT_SESSION, ...env.board?.session }));
  return previews.get(env) as SessionStore;
}

/** The filters in force, and the store to change them with. */
export function useVendaroSession(): readonly [VendaroSession, SessionStore] {
  const store = useSessionStore();
  return [useSyncExternalStore(store.subscribe, store.get, store.get), store];
}
