import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { bffFetch, bffFetchBytes } from '@/core/net/bff';
import { authedFetch, uploadToStorage } from '@/core/net/direct';
import { servers } from '@/core/net/servers';
import { buildCardUser } from '@/core/session/cardUser';
import { clearRefreshToken } from '@/core/session/credential';
import { useAuthStore } from '@/core/session/sessionStore';
import { deleteVaultKey } from '@/core/storage/keyStore';
import { destroyVaultKv } from '@/core/storage/storage';
import { useSyncStore } from '@/core/sync/syncStore';
import { files } from '@/platform/files/files';

import { type Server, startServer } from './createServer';

const REFRESH = '/functions/v1/app-auth/refresh';
const HOUR = 3_600_000;
let server: Server;

beforeEach(async () => {
  server = await startServer();
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', (url: string, request: RequestInit) =>
    fetch(url.replace(servers.appApi, server.url), request),
  );
  const { access_token: accessToken, refresh_token: refreshToken } = server.controls.signIn({ employee: '1003' });
  useAuthStore.getState().setSession({
    ...buildCardUser({ employeeId: '1003', phone: null, mustChangePw: false, language: 'ar' }),
    accessToken,
    refreshToken,
    sessionKind: 'card',
  });
});
afterEach(async () => {
  useAuthStore.getState().logout();
  await clearRefreshToken();
  destroyVaultKv();
  deleteVaultKey();
  vi.unstubAllGlobals();
  await server.close();
});

const statuses = (path: string) => server.controls.requests({ path }).map(({ status }) => status);

test('calls that find their token expired share one renewal, and nobody notices', async () => {
  server.controls.setClock({ offsetMs: HOUR });
  const answers = await Promise.all([
    bffFetch('/bootstrap'),
    bffFetch('/sync/inbox?since=&limit=5'),
    authedFetch('/functions/v1/app-auth/me'),
  ]);
  expect(answers).toMatchObject([{ status: 200 }, { status: 200 }, { user: { phone: '07701000103' } }]);
  expect(statuses(REFRESH)).toEqual([200]);
  expect(statuses('/bootstrap')).toEqual([401, 200]);
});

test('an unchanged bootstrap has no body; a cut one is no bootstrap', async () => {
  const { headers } = await bffFetch('/bootstrap');
  const etag = headers['etag'] ?? '';
  expect(await bffFetch('/bootstrap', { headers: { 'If-None-Match': etag } })).toMatchObject({
    status: 304,
    body: null,
  });
  server.controls.fail({ path: '/bootstrap', cut: true });
  await expect(bffFetch('/bootstrap')).rejects.toMatchObject({ kind: 'network', status: 0 });
  server.controls.fail({ path: '/bootstrap', drop: 'before' });
  await expect(bffFetch('/bootstrap')).rejects.toMatchObject({ kind: 'network', code: 'network' });
  server.controls.fail({ path: '/bootstrap', stall: true });
  await expect(bffFetch('/bootstrap', { timeoutMs: 50 })).rejects.toMatchObject({ kind: 'timeout' });
});

test('an answer of any kind shows that the phone is online', async () => {
  useSyncStore.setState({ isOnline: false });
  await expect(bffFetch('/nowhere')).rejects.toMatchObject({ status: 404 });
  expect(useSyncStore.getState().isOnline).toBe(true);
});

test('a photo reaches its bucket and comes back by a signed link', async () => {
  const photo = new Uint8Array([0xff, 0xd8, 1, 2, 3]);
  files.write('cache/photo.jpg', photo);
  const path = await uploadToStorage({ bucket: 'visit-photos', path: '7/a.jpg', uri: files.uri('cache/photo.jpg') });
  const body = JSON.stringify({ paths: [path], expiresIn: 60 });
  const [link] = (await authedFetch('/storage/v1/object/sign/visit-photos', { method: 'POST', body })) as {
    signedURL: string;
  }[];
  const url = `${server.url}/storage/v1${link?.signedURL}`;
  expect((await bffFetchBytes(url)).bytes).toEqual(photo);
  const part = await bffFetchBytes(url, { headers: { Range: 'bytes=1-2' } });
  expect([part.bytes, part.headers['content-range']]).toEqual([photo.subarray(1, 3), 'bytes 1-2/5']);
});
