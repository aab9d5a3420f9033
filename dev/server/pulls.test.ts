import { createHash, randomBytes } from 'node:crypto';

import { afterEach, beforeEach, expect, test } from 'vitest';

import { isGraceLocked, setGraceSessionKind } from '@/core/session/grace';
import { useAuthStore } from '@/core/session/sessionStore';
import { useVaultStatus } from '@/core/session/vaultStatus';
import type { Collection } from '@/core/storage/collections';
import { readStoredBootstrap } from '@/core/storage/storedBootstrap';
import { CHUNK_SIZE, readAllBytes } from '@/core/storage/vaultFiles';
import { getCollectionState, listVaultItems } from '@/core/storage/vaultItems';
import { findLibraryFile } from '@/core/sync/library/libraryFiles';
import { runLibrary } from '@/core/sync/library/runLibrary';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { pullCollection } from '@/core/sync/pull/pullCollection';
import { syncForeground, TIER1_COLLECTIONS } from '@/core/sync/syncForeground';

import { storeFile } from './core/files';
import { idOf } from './people';
import { signedInApp } from './signedInApp';

const ME = idOf(1003);
let app: Awaited<ReturnType<typeof signedInApp>>;
beforeEach(async () => {
  app = await signedInApp(ME);
});
afterEach(async () => {
  setGraceSessionKind('legacy');
  useVaultStatus.setState(useVaultStatus.getInitialState());
  await app.stop();
});

const idsOf = (items: readonly { readonly id: string }[]) => items.map(({ id }) => id).toSorted();
const onPhone = (collection: Collection) => idsOf(listVaultItems(collection, ME));
const onServer = (collection: Collection) => idsOf(app.state.collections.list(collection, ME));
const statuses = (path: string) => app.controls.requests({ path }).map(({ status }) => status);

test('a first sync unlocks the phone and brings everything; an unchanged bootstrap costs no body', async () => {
  setGraceSessionKind('card');
  const { fill } = app.controls;
  fill({ collection: 'inbox', employee: ME, count: 500 });
  expect([isGraceLocked(), await syncForeground(), isGraceLocked()]).toEqual([true, 'synced', false]);
  for (const collection of TIER1_COLLECTIONS) expect(onPhone(collection)).toEqual(onServer(collection));
  expect(onPhone('inbox').length).toBeGreaterThan(500);

  expect(await fetchBootstrap()).toMatchObject({ status: 'not_modified', bytes: 0, body: { employee: {} } });
  app.controls.serve({ name: 'news', served: false });
  expect(await fetchBootstrap()).toMatchObject({ status: 'ok' });
  expect([statuses('/bootstrap'), await pullCollection('news')]).toEqual([
    [200, 304, 200],
    { pages: 0, bytes: 0, skipped: 'unserved' },
  ]);
  expect(readStoredBootstrap(ME)?.grace_len_ms).toBeGreaterThan(0);
});

test('a changed epoch refills a collection, whether the bootstrap tells of it or a page', async () => {
  await fetchBootstrap();
  await pullCollection('directory', { limit: 6 });
  app.controls.changeEpoch({ collection: 'directory' });
  await fetchBootstrap();
  expect(onPhone('directory')).toEqual([]);
  await pullCollection('directory', { limit: 6 });
  expect(onPhone('directory')).toEqual(onServer('directory'));

  app.controls.changeEpoch({ collection: 'directory' });
  app.controls.changeEpoch({ collection: 'events', afterPages: 1 });
  app.controls.putItem({ collection: 'directory', id: 'new', data: {} });
  await Promise.all([pullCollection('directory', { limit: 6 }), pullCollection('events', { limit: 1 })]);
  expect(onPhone('directory')).toEqual(onServer('directory'));
  expect([onPhone('events'), getCollectionState('events', ME).epoch]).toEqual([
    onServer('events'),
    app.state.collections.epochOf('events'),
  ]);
});

test('a page that promises more without saying where ends the pull', async () => {
  app.controls.fail({ path: '/sync/news', times: 0, merge: { has_more: true } });
  app.controls.fail({ path: '/sync/inbox', times: 0, merge: { has_more: true, next_cursor: null } });
  await Promise.all([pullCollection('news'), pullCollection('inbox')]);
  expect([onPhone('news'), onPhone('inbox')]).toEqual([onServer('news'), onServer('inbox')]);
  expect([statuses('/sync/news'), statuses('/sync/inbox')]).toEqual([[200, 200], [200]]);
});

test('documents come in pieces, go on where the line was lost, and fit their checksum', async () => {
  const bytes = randomBytes(2 * CHUNK_SIZE + 7);
  const sha256 = createHash('sha256').update(bytes).digest('hex');
  storeFile(app.state, { id: 'handbook', mime: 'application/pdf', bytes, readers: [ME] });
  const data = { file_id: 'handbook', size: bytes.length, sha256, mime: 'application/pdf' };
  app.controls.putItem({ collection: 'documents', employee: ME, id: 'd-handbook', data });
  await pullCollection('documents');

  const PARTS = '/storage/v1/download/*';
  app.controls.fail({ path: PARTS, skip: 2, drop: 'before' });
  expect(await runLibrary()).toMatchObject({ state: 'idle', downloaded: 0 });
  expect(findLibraryFile(ME, 'documents', 'd-handbook')).toMatchObject({
    state: 'partial',
    bytes_stored: 2 * CHUNK_SIZE,
  });
  app.controls.forgetRequests();
  app.controls.fail({ path: PARTS, status: 403 });
  expect((await runLibrary()).downloaded).toBe(onServer('documents').length);
  const file = findLibraryFile(ME, 'documents', 'd-handbook');
  expect(file).toMatchObject({ state: 'complete', size: bytes.length });
  expect(bytes.equals(readAllBytes(file?.id ?? ''))).toBe(true);
  expect(statuses('/files/handbook/url')).toEqual([200, 200]);
});

test('what comes after the session has changed is dropped', async () => {
  app.controls.fail({ path: '/sync/*', delayMs: 50 });
  const pull = pullCollection('news');
  const { user, permissions, brands, accessToken, refreshToken, setSession } = useAuthStore.getState();
  setTimeout(() => setSession({ user, permissions, brands, accessToken, refreshToken, sessionKind: 'card' }), 20);
  await expect(pull).rejects.toMatchObject({ code: 'aborted' });
  expect([onPhone('news'), getCollectionState('news', ME).cursor, statuses('/sync/news')]).toEqual([[], null, [200]]);
});
