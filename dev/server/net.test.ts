import { afterEach, beforeEach, expect, test } from 'vitest';

import { callApi } from '@/core/feature/callApi';
import { failureOf } from '@/core/feature/failureOf';
import { bffFetch, bffFetchBytes } from '@/core/net/bff';
import { authedFetch, uploadToStorage } from '@/core/net/direct';
import { postWiped } from '@/core/session/sign-out/wipeRecords';
import { useSyncStore } from '@/core/sync/syncStore';
import { crmPost } from '@/features/field/base/crmBff';
import { callRpc } from '@/features/field/base/hosted';
import { files } from '@/platform/files/files';

import { idOf } from './people';
import { signedInApp } from './signedInApp';

const REFRESH = '/functions/v1/app-auth/refresh';
const HOUR = 3_600_000;
let server: Awaited<ReturnType<typeof signedInApp>>;

beforeEach(async () => {
  server = await signedInApp(1003);
});
afterEach(() => server.stop());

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

test("some gateway's page is no answer to a change", async () => {
  files.write('cache/voice.m4a', new Uint8Array([1]));
  const file = { bucket: 'voice-notes', path: `${idOf(1003)}/a.m4a`, uri: files.uri('cache/voice.m4a') };
  const send = [
    () => callApi('POST', '/sales/targets', {}),
    () => crmPost('/field/visits', {}),
    () => callRpc('crm_merge_visit_metadata', {}),
    () => uploadToStorage(file),
  ];
  const page = { path: '*', method: 'POST', status: 200, body: '<h1>Sign in to the network</h1>' };
  for (const change of send) {
    server.controls.fail(page);
    expect(await change().catch(failureOf)).toMatchObject({ kind: 'offline', unanswered: true });
  }
  server.controls.fail(page);
  const proof = { device_id: 'd', wipe_receipt: 'r', wipe: 'session', at: '' } as const;
  await expect(postWiped(proof)).rejects.toThrow('bad_answer');
});

test('an answer of any kind shows that the phone is online', async () => {
  useSyncStore.setState({ isOnline: false });
  await expect(bffFetch('/nowhere')).rejects.toMatchObject({ status: 404 });
  expect(useSyncStore.getState().isOnline).toBe(true);
});

test('a photo reaches its bucket and comes back by a signed link', async () => {
  const photo = new Uint8Array([0xff, 0xd8, 1, 2, 3]);
  files.write('cache/photo.jpg', photo);
  const path = await uploadToStorage({
    bucket: 'visit-photos',
    path: `${idOf(1003)}/a.jpg`,
    uri: files.uri('cache/photo.jpg'),
  });
  const body = JSON.stringify({ paths: [path], expiresIn: 60 });
  const [link] = (await authedFetch('/storage/v1/object/sign/visit-photos', { method: 'POST', body })) as {
    signedURL: string;
  }[];
  const url = `${server.url}/storage/v1${link?.signedURL}`;
  expect((await bffFetchBytes(url)).bytes).toEqual(photo);
  const part = await bffFetchBytes(url, { headers: { Range: 'bytes=1-2' } });
  expect([part.bytes, part.headers['content-range']]).toEqual([photo.subarray(1, 3), 'bytes 1-2/5']);
});
