import { beforeEach, expect, test } from 'vitest';

import { BffError } from '@/core/net/BffError';
import { createStoredBootstrap } from '@/core/storage/storedBootstrap';
import { createVaultItems } from '@/core/storage/vaultItems';

import { createMemoryTurn } from '../testing/memoryTurn';
import { createPullCollection, MUTATION_QUIET_MS, RELIST_MAX_PAGES, RELIST_PERIOD_MS } from './pullCollection';

type Page = Readonly<Record<string, unknown>>;

let pages: (Page | string | Error | (() => Page))[];
let phone: ReturnType<typeof createMemoryTurn>;
let items: ReturnType<typeof createVaultItems>;
let stored: ReturnType<typeof createStoredBootstrap>;
let pull: ReturnType<typeof createPullCollection>;
beforeEach(() => {
  pages = [];
  phone = createMemoryTurn(() => {
    const page = pages.shift() ?? new BffError({ code: 'network', kind: 'network' });
    if (page instanceof Error) return page;
    return { body: typeof page === 'function' ? page() : page, headers: { 'content-length': '10' } };
  });
  items = createVaultItems(phone.vault);
  stored = createStoredBootstrap(phone.vault);
  pull = createPullCollection({ ...phone.vault, ...phone, ...stored, items, after: phone.clock.after });
});

const page = (ids: string, rest: Page = {}): Page => ({
  items: Array.from(ids).map((id) => ({ id })),
  epoch: 1,
  ...rest,
});
const more = (ids: string, cursor: string | number, rest: Page = {}) =>
  page(ids, { has_more: true, next_cursor: cursor, ...rest });
const ids = (collection: 'news' | 'approvals' = 'news') =>
  items
    .listVaultItems(collection, '7')
    .map(({ id }) => id)
    .join('');
const cursors = () => phone.asked.map((path) => /since=([^&]*)/.exec(path)?.[1]);

test('a pull follows the pages and goes on from the last one that was written', async () => {
  pages = [more('ab', 'c 1'), more('c', 'c2')];
  await expect(pull('news', { limit: 2 })).rejects.toThrow('network');
  pages = [page('d', { next_cursor: 'c3', tombstones: [{ id: 'a' }, null], items: [{ id: 'd' }, { id: null }, 5] })];
  expect(await pull('news')).toEqual({ pages: 1, bytes: 10 });
  expect([ids(), cursors()]).toEqual(['bcd', ['', 'c%201', 'c2', 'c2']]);
  expect(phone.asked[0]).toBe('/sync/news?since=&limit=2');
});

test('a small page comes first, then large ones', async () => {
  pages = [more('a', 1), more('b', 2), page('c')]; // some servers number their cursors
  await pull('news');
  expect(phone.asked.map((path) => path.split('limit=')[1])).toEqual(['100', '500', '500']);
});

test.each([[{ a: 1 }], [[1]], [1e17], [true]])('%j as a version, a time or an epoch stops no pull', async (odd) => {
  const given = [
    { id: 'a', version: odd, updated_at: odd, data: 'kept' },
    { id: 'b', version: '3' },
  ];
  pages = [more('', 'c1', { items: given, epoch: odd }), page('c', { next_cursor: 'c2' })];
  await pull('news');
  expect(items.listVaultItems('news', '7')).toMatchObject([
    { id: 'a', version: 0, updated_at: null, data: 'kept' },
    { id: 'b', version: 3 },
    { id: 'c' },
  ]);
  expect(items.getCollectionState('news', '7').cursor).toBe('c2');
});

test.each([
  ['no cursor', { next_cursor: null }, 1],
  ['the cursor that was asked for', { next_cursor: 'c1' }, 2],
])('a page that promises more with %s ends the pull', async (_, rest, count) => {
  pages = [more('a', 'c1', count === 1 ? rest : {}), more('b', 'c1', rest), more('c', 'c1')];
  expect(await pull('news')).toMatchObject({ pages: count });
});

test('a new epoch empties the collection and lists it again, once in a pull', async () => {
  pages = [page('ab', { next_cursor: 'c1' })];
  await pull('news');
  pages = [page('x', { epoch: 2 }), more('cd', 'd1', { epoch: 2 }), page('e', { epoch: 2 })];
  expect([await pull('news'), ids()]).toEqual([{ pages: 2, bytes: 30 }, 'cde']);
  expect(cursors()).toEqual(['', 'c1', '', 'd1']);
  pages = [page('', { epoch: 3 }), page('', { epoch: 4 }), page('f', { epoch: 4 })];
  expect([await pull('news'), pages.length]).toEqual([{ pages: 0, bytes: 20 }, 1]);
  expect([ids(), items.getCollectionState('news', '7').epoch]).toEqual(['', 4]);
});

test('now and then a short list comes whole, or the vault stays as it was', async () => {
  const relist = async (...next: typeof pages) => {
    await phone.clock.advance(RELIST_PERIOD_MS);
    pages = next;
    return [await pull('approvals'), ids('approvals')];
  };
  const change = page('', { next_cursor: 'c1' });
  await relist(page('abc', { next_cursor: 'c1' }));
  expect(await relist(more('a', 'x'), page('d', { next_cursor: 'c2' }))).toEqual([{ pages: 2, bytes: 20 }, 'ad']);
  pages = [page('e', { next_cursor: 'c3' })];
  expect([await pull('approvals'), cursors().at(-1)]).toEqual([{ pages: 1, bytes: 10 }, 'c2']);

  const endless = Array.from({ length: RELIST_MAX_PAGES }, (_, n) => more('z', `x${n}`));
  for (const failing of [
    [page('z', { has_more: true })],
    [more('z', 'x'), page('y', { epoch: 2 })],
    ['<html>'],
    endless,
  ])
    expect(await relist(...failing, change)).toEqual([{ pages: 1, bytes: 10 }, 'ade']);
});

test('a change that the phone already shows is not undone by an older list', async () => {
  items.upsertVaultItems('news', [{ id: 'a', version: 2 }], '7');
  items.markCollectionMutated('news');
  const until = phone.clock.now() + MUTATION_QUIET_MS;
  expect(await pull('news')).toEqual({ pages: 0, bytes: 0, deferredUntil: until });
  await phone.clock.advance(MUTATION_QUIET_MS);
  const changeMeanwhile = () => {
    items.markCollectionMutated('news');
    return page('a');
  };
  pages = [more('b', 'c1'), changeMeanwhile];
  expect(await pull('news')).toEqual({ pages: 1, bytes: 20, deferredUntil: until + MUTATION_QUIET_MS });
  expect(items.listVaultItems('news', '7').find(({ id }) => id === 'a')?.version).toBe(2);
  pages = [page('c')];
  await phone.clock.advance(MUTATION_QUIET_MS); // nobody asks again, and no other sync comes
  expect(ids()).toBe('abc');
});

test('nothing is asked for that the employee does not get or the phone cannot keep', async () => {
  stored.storeBootstrap('7', { body: { served_collections: ['inbox'] } });
  expect(await pull('news')).toEqual({ pages: 0, bytes: 0, skipped: 'unserved' });
  stored.storeBootstrap('7', { body: { served_collections: null } });
  phone.state.isOpen = false;
  expect(await pull('news')).toEqual({ pages: 0, bytes: 0, skipped: 'unavailable' });
  phone.state.owner = null;
  await expect(pull('news')).rejects.toThrow('no_owner');
  expect(phone.asked).toEqual([]);
});

test.each(['session', 'owner'])('an answer that comes after a change of %s is dropped', async (what) => {
  const change = () => {
    if (what === 'session') phone.session.gen++;
    else phone.state.owner = '8';
    return page('b');
  };
  pages = [more('a', 'c1'), change, page('c')];
  await expect(pull('news')).rejects.toMatchObject({ code: 'aborted', kind: 'network' });
  expect([ids(), pages.length]).toEqual(['a', 1]);
});
