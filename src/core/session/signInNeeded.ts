import { createEmitter } from '@/core/async/emitter';
import { orElse } from '@/core/async/quietly';
import { getVaultKv } from '@/core/storage/storage';

import { fnv1a32 } from './saved-accounts/fnv1a32';
import { useVaultStatus } from './vaultStatus';

/** Which refresh token was refused: after a restart without a network the phone still has to know. */
const REFUSED_KEY = 'auth.refused.v1';

const refusals = createEmitter();

/** Told at every refusal, also when it is known already: at that moment the server can be reached. */
export const onSignInNeeded = refusals.on;

export const useSignInNeeded = (): boolean => useVaultStatus(({ signInNeeded }) => signInNeeded);

/** The server has not ended the session, but renews it no more: the employee has to sign in again. */
export function needSignIn(refusedToken?: string): void {
  if (refusedToken) orElse(() => getVaultKv()?.set(REFUSED_KEY, fnv1a32(refusedToken)), undefined);
  useVaultStatus.setState({ signInNeeded: true });
  refusals.emit();
}

/** For the refresh token that the session has from now on. */
export function followRefreshToken(token: string | null): void {
  const refused = orElse(() => getVaultKv()?.getString(REFUSED_KEY), undefined);
  useVaultStatus.setState({ signInNeeded: token !== null && fnv1a32(token) === refused });
}

/** The server has renewed the session, perhaps under the token that it refused before. */
export function noteRenewed(): void {
  if (!useVaultStatus.getState().signInNeeded) return;
  orElse(() => getVaultKv()?.remove(REFUSED_KEY), undefined);
  useVaultStatus.setState({ signInNeeded: false });
}
