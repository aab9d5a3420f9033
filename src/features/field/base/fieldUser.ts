import { useEntitlement } from '@/core/session/entitlements';
import { type SessionSnapshot, sessionStillCurrent } from '@/core/session/sessionSnapshot';
import { useAuthStore } from '@/core/session/sessionStore';

export const signedInId = (): string | null => useAuthStore.getState().user?.id ?? null;
export const signedInName = (): string | null => useAuthStore.getState().user?.full_name ?? null;

export function demandSignedInId(): string {
  const id = signedInId();
  if (!id) throw new Error('not_authenticated');
  return id;
}

/** To be called after every wait that is followed by a write. */
export function demandSameSession(session: SessionSnapshot): void {
  if (!sessionStillCurrent(session)) throw new Error('session_changed');
}

/** For a query: the id in its key ("" for nobody), and whether field reads may run. */
export function useFieldUser(): { id: string; enabled: boolean } {
  const id = useAuthStore(({ user }) => user?.id ?? '');
  return { id, enabled: useEntitlement('crm') && id !== '' };
}
