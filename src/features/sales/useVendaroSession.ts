import { useMemo, useSyncExternalStore } from 'react';

import { useSalesEnv } from './salesEnv';
import { createSessionStore, DEFAULT_SESSION, type SessionStore, type VendaroSession } from './vendaroSession';

const appSession = createSessionStore();

/** The app's one store; a preview has its own, so that its filters stay in it. */
export function useSessionStore(): SessionStore {
  const env = useSalesEnv();
  const fields = env?.board?.session;
  return useMemo(() => (env ? createSessionStore({ ...DEFAULT_SESSION, ...fields }) : appSession), [env, fields]);
}

/** The filters in force, and the store to change them with. */
export function useVendaroSession(): readonly [VendaroSession, SessionStore] {
  const store = useSessionStore();
  const session = useSyncExternalStore(store.subscribe, store.get, store.get);
  return useMemo(() => [session, store], [session, store]);
}
