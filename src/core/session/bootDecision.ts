import type { SessionKind } from './tokens/accessToken';
import type { CredentialLoad } from './tokens/credential';

export type BootSessionDecision =
  | {
      readonly action: 'proceed';
      readonly userId: string;
      readonly token: string;
      readonly clearCredential: false;
      readonly sessionKind: SessionKind;
    }
  | { readonly action: 'signed_out'; readonly clearCredential: boolean }
  | { readonly action: 'fail_closed'; readonly reason: BootRefusal; readonly clearCredential: boolean };

type BootRefusal =
  | 'no_persisted_user'
  | 'credential_unreadable'
  | 'credential_absent'
  | 'credential_owner_unknown'
  | 'credential_owner_mismatch';

interface Restored {
  isAuthenticated: boolean;
  persistedUserId: string | null;
  load: CredentialLoad;
  sessionKind: SessionKind | null;
}

const refuse = (reason: BootRefusal, clearCredential: boolean): BootSessionDecision => ({
  action: 'fail_closed',
  reason,
  clearCredential,
});

/** Whether a cold start may go on with the session that the vault has kept. */
export function decideBootSession({
  isAuthenticated,
  persistedUserId,
  load,
  sessionKind,
}: Restored): BootSessionDecision {
  if (!isAuthenticated) return { action: 'signed_out', clearCredential: load.status === 'ok' };
  if (!persistedUserId) return refuse('no_persisted_user', true);
  // a locked or slow credential storage says nothing about the credential: keep it for the next start
  if (load.status !== 'ok') return refuse(`credential_${load.status}`, false);
  const { userId, token } = load.credential;
  if (userId === null) return refuse('credential_owner_unknown', true);
  if (userId !== persistedUserId) return refuse('credential_owner_mismatch', true);
  return {
    action: 'proceed',
    userId,
    token,
    clearCredential: false,
    sessionKind: sessionKind === 'card' ? 'card' : 'legacy',
  };
}
