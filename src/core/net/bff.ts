import { reportApiCall } from '@/core/report/reportApiCall';
import { useAuthStore } from '@/core/session/sessionStore';
import { appAuthHeaders } from '@/core/session/tokens/appAuth';
import { sessionGeneration } from '@/core/session/tokens/credentialLock';
import { refreshAccessToken } from '@/core/session/tokens/tokenRefresh';
import { withdraw } from '@/core/storage/withdraw';
import { clock } from '@/platform/clock/clock';

import { createBff } from './bffClient';
import { noteNetTimeout } from './netReset';
import { noteAnswer } from './noteAnswer';
import { FUNCTION_REGION } from './region';
import { servers } from './servers';

/** Photos and the like are loaded from here by the screens themselves, with `bffImageHeaders`. */
export const BFF_BASE_URL = servers.appApi;

const accessToken = () => useAuthStore.getState().accessToken;

/** Ask again whenever the access token has changed. */
export function bffImageHeaders(): Record<string, string> {
  const token = accessToken();
  return {
    apikey: servers.publicKey,
    'x-region': FUNCTION_REGION,
    ...(token ? { Authorization: `Bearer ${token}` } : {}),
  };
}

export const { bffFetch, bffFetchBytes, abortAllBffRequests } = createBff({
  fetch: (url, request) => fetch(url, request),
  clock,
  baseUrl: BFF_BASE_URL,
  ownHeaders: () => ({ ...appAuthHeaders(), 'x-region': FUNCTION_REGION }),
  accessToken,
  refresh: refreshAccessToken,
  generation: sessionGeneration,
  report: reportApiCall,
  noteAnswer,
  withdraw,
  noteTimeout: noteNetTimeout,
});
