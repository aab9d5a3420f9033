/*
 * Starts a server, sends the app's requests to it through a stubbed global fetch, then fills the
 * real session store with a card session built from the tokens that signIn returns. The offline
 * owner is stamped last, with the same employee id. The returned stop clears the session, storage
 * and stub before it closes the server.
 */
import { vi } from 'vitest';

import { servers } from '@/core/net/servers';
import { buildCardUser } from '@/core/session/cardUser';
import { useAuthStore } from '@/core/session/sessionStore';
import { clearRefreshToken } from '@/core/session/tokens/credential';
import { deleteVaultKey } from '@/core/storage/keyStore';
import { deleteDatabases } from '@/core/storage/offlineDb';
import { destroyVaultKv } from '@/core/storage/storage';
import { stampOfflineOwner } from '@/core/sync/ownership';

import { startServer } from './createServer';
import { type Who, idOf } from './people';

/** Tests: the app's own modules, signed in at a server of their own. `stop` leaves a phone without an employee. */
export async function signedInApp(who: Who) {
  const employee = idOf(who);
  const server = await startServer();
  const { fetch } = globalThis;
  // The real fetch is taken before the stub goes in, so the wrapper does not call itself. An
  // address without the appApi prefix passes through unchanged.
  vi.stubGlobal('fetch', (url: string, request: RequestInit) =>
    fetch(url.replace(`${servers.appApi}/`, `${server.url}/`), request),
  );
  const { access_token: accessToken, refresh_token: refreshToken } = server.controls.signIn({ employee });
  useAuthStore.getState().setSession({
    ...buildCardUser({ employeeId: employee, phone: null, mustChangePw: false, language: 'ar' }),
    accessToken,
    refreshToken,
    sessionKind: 'card',
  });
  stampOfflineOwner(employee);

  async function stop(): Promise<void> {
    useAuthStore.getState().logout();
    await clearRefreshToken();
    deleteDatabases();
    destroyVaultKv();
    deleteVaultKey();
    vi.unstubAllGlobals();
    await server.close();
  }
  return { ...server, stop };
}
