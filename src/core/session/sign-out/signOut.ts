import { dropFirstLoginPassword } from '../password/firstLoginPassword';
import { useAuthStore } from '../sessionStore';
import { appAuthFetch } from '../tokens/appAuth';
import { isViewingAs, requestExitViewAs } from '../view-as/viewAs';
import { unsentCount } from './unsentWork';
import { signOutAndWipe } from './wipe';

export const LOGOUT_TIMEOUT_MS = 5000;

export type SignOutResult = { readonly signedOut: true } | { readonly needsConfirm: number };

let lastPost: Promise<unknown> = Promise.resolve();

/** Ends the employee's own session. Nothing unsent is lost without `confirmed`. */
export async function signOut({ confirmed = false }: { confirmed?: boolean } = {}): Promise<SignOutResult> {
  if (isViewingAs()) {
    await requestExitViewAs();
    return { signedOut: true };
  }
  const unsent = confirmed ? 0 : await unsentCount();
  if (unsent > 0) return { needsConfirm: unsent };
  dropFirstLoginPassword();
  const { refreshToken, sessionKind } = useAuthStore.getState();
  await signOutAndWipe('signed_out');
  if (useAuthStore.getState().isAuthenticated) useAuthStore.getState().logout();
  if (refreshToken) {
    // offline nobody tells the server, and nobody waits for it
    lastPost = appAuthFetch('/logout', {
      body: { refresh_token: refreshToken },
      legacy: sessionKind !== 'card',
      timeoutMs: LOGOUT_TIMEOUT_MS,
    });
  }
  return { signedOut: true };
}

/** Settles when the server has heard of the last sign-out, or will not. */
export const whenLogoutSent = (): Promise<unknown> => lastPost;
