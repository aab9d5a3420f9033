import { captureSession, sessionStillCurrent } from '@/core/session/sessionSnapshot';
import { useAuthStore } from '@/core/session/sessionStore';
import { refreshAccessToken } from '@/core/session/tokens/tokenRefresh';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';

import { createDirect } from './directClient';
import { noteNetTimeout } from './netReset';
import { noteAnswer } from './noteAnswer';
import { servers } from './servers';

export const { authedFetch, uploadToStorage } = createDirect({
  fetch: (url, request) => fetch(url, request),
  clock,
  baseUrl: servers.backend,
  publicKey: servers.publicKey,
  accessToken: () => useAuthStore.getState().accessToken,
  refresh: refreshAccessToken,
  captureSession,
  sessionStillCurrent,
  readFile: files.readUri,
  noteAnswer,
  noteTimeout: noteNetTimeout,
});
