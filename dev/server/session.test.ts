import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { buildCardUser } from '@/core/session/cardUser';
import { getDeviceId } from '@/core/session/device';
import { useAuthStore } from '@/core/session/sessionStore';
import { APP_AUTH_BASE_URL, appAuthFetch, setAppAuthTransport } from '@/core/session/tokens/appAuth';
import { clearRefreshToken, loadRefreshToken } from '@/core/session/tokens/credential';
import { onTerminal } from '@/core/session/tokens/terminal';
import { ensureAccessToken, refreshAccessToken } from '@/core/session/tokens/tokenRefresh';
import { deleteVaultKey } from '@/core/storage/keyStore';
import { destroyVaultKv } from '@/core/storage/storage';

import { type Server, startServer } from './createServer';
import { idOf } from './people';

const REFRESH = '/functions/v1/app-auth/refresh';
let server: Server;

beforeEach(async () => {
  server = await startServer();
  const base = `${server.url}/functions/v1/app-auth`;
  setAppAuthTransport((url, request) => fetch(url.replace(APP_AUTH_BASE_URL, base), request));
  const signedIn = await appAuthFetch('/login', {
    body: { identifier: '07701000103', password: 'tarvo-2026', device_id: getDeviceId(), system: 'tarvo_app' },
  });
  const { refresh_token: refreshToken } = signedIn.body as { refresh_token: string };
  // as a cold start leaves it
  useAuthStore.getState().setSession({
    ...buildCardUser({ employeeId: idOf(1003), phone: '07701000103', mustChangePw: false, language: 'ar' }),
    accessToken: null,
    refreshToken,
    sessionKind: 'card',
  });
});
afterEach(async () => {
  useAuthStore.getState().logout();
  await clearRefreshToken();
  destroyVaultKv();
  deleteVaultKey();
  setAppAuthTransport(null);
  await server.close();
});

const me = async (bearer: string | null) => (await appAuthFetch('/me', { method: 'GET', bearer })).status;

test('a renewal survives a lost answer and a start without a network', async () => {
  server.controls.fail({ path: REFRESH, drop: 'before' });
  expect(await ensureAccessToken()).toBeNull();
  server.controls.fail({ path: REFRESH, drop: 'after' }); // the server has replaced the token, the phone does not know
  expect(await ensureAccessToken()).toBeNull();
  expect(await me(await ensureAccessToken())).toBe(200);
  const { refreshToken } = useAuthStore.getState();
  expect(await loadRefreshToken()).toEqual({ status: 'ok', credential: { userId: idOf(1003), token: refreshToken } });
});

test('the end of a session reaches the phone through the renewal', async () => {
  const verdicts = vi.fn();
  const stop = onTerminal(verdicts);
  server.controls.revoke({ employee: 1003, reason: 'terminated', wipe: 'all_local_data' });
  expect(await refreshAccessToken()).toBeNull();
  expect(verdicts).toHaveBeenCalledWith(
    expect.objectContaining({ reason: 'terminated', wipe: 'all_local_data', employee_id: idOf(1003) }),
  );
  stop();
});
