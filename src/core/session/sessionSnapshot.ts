import { useAuthStore } from './sessionStore';

/** The session as it was when some work began. */
export interface SessionSnapshot {
  readonly gen: number;
  readonly userId: string | null;
}

type SessionSource = Pick<typeof useAuthStore, 'getState'>;

export function captureSession(store: SessionSource = useAuthStore): SessionSnapshot {
  const { sessionGen, user } = store.getState();
  return { gen: sessionGen, userId: user?.id ?? null };
}

/** Ask after every wait: a result of an earlier session must be dropped. */
export function sessionStillCurrent(snapshot: SessionSnapshot, store: SessionSource = useAuthStore): boolean {
  const { gen, userId } = captureSession(store);
  return store.getState().isAuthenticated && gen === snapshot.gen && userId === snapshot.userId;
}
