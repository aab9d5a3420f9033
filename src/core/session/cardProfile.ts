import { readAppLanguage } from '@/core/lang/appLanguage';
import { readStoredBootstrap } from '@/core/storage/storedBootstrap';

import { buildCardUser, type CardBootstrap } from './cardUser';
import { useAuthStore } from './sessionStore';

/** The employee as the phone knows them: after the first bootstrap with name, role and rights. */
export function cardProfile(
  employeeId: string,
  { phone, mustChangePw }: { phone: string | null; mustChangePw: boolean },
) {
  const { user } = useAuthStore.getState();
  const known = {
    employeeId,
    phone,
    mustChangePw,
    language: readAppLanguage(),
    currentRole: user?.id === employeeId ? user.role : null,
  };
  try {
    return buildCardUser({ ...known, bootstrap: readStoredBootstrap(employeeId)?.body as CardBootstrap | undefined });
  } catch {
    return buildCardUser(known); // a bootstrap of another shape must not stand in the way of a sign-in
  }
}

/** After a new bootstrap. An unchanged one wakes up nobody. */
export function refreshCardUserFromBootstrap(employeeId: string): void {
  const { isAuthenticated, sessionKind, user, permissions, brands } = useAuthStore.getState();
  if (!isAuthenticated || sessionKind !== 'card' || user?.id !== employeeId) return;
  if (!readStoredBootstrap(employeeId)) return;
  const profile = cardProfile(employeeId, { phone: user.phone, mustChangePw: user.must_change_pw });
  if (JSON.stringify(profile) !== JSON.stringify({ user, permissions, brands })) useAuthStore.setState(profile);
}
