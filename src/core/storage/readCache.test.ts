import { beforeEach, expect, test } from 'vitest';

import { createMemoryVault } from './memoryVault';
import { createReadCache } from './readCache';

let phone: ReturnType<typeof createMemoryVault>;
let cache: ReturnType<typeof createReadCache>;
beforeEach(() => {
  phone = createMemoryVault();
  cache = createReadCache({ ...phone.vault, keepsMoney: () => true });
});

/** A body whose JSON text has that many characters. */
const textOf = (length: number) => 'x'.repeat(length - 2);
const keys = () => phone.db.all<{ key: string }>('SELECT key FROM vault_read_cache ORDER BY key').map(({ key }) => key);
async function write(key: string, body: unknown = 1) {
  await phone.clock.advance(1);
  return cache.writeCached('7', key, body);
}

test('the least recently used answers go when there are more than 60, records of the phone only beyond 200', async () => {
  for (let n = 0; n < 60; n++) await write(`/a/${n}`);
  for (let n = 0; n < 201; n++) await write(`local:${n}`);
  await phone.clock.advance(1);
  expect(cache.readCached('7', '/a/0')?.body).toBe(1);
  await write('/new');
  const left = keys();
  expect([left.length, left.includes('/a/0'), left.includes('/a/1')]).toEqual([260, true, false]);
  expect([left.includes('local:0'), left.includes('local:1')]).toEqual([false, true]);
  cache.writeCached('8', '/a/1', 1);
  expect(keys()).toHaveLength(261);
});

test('one answer may take all the room, and a larger one is refused', async () => {
  await write('/a', textOf(786_432));
  await write('local:a', textOf(1_048_576));
  await write('/b', textOf(786_432));
  expect(keys()).toEqual(['/b', 'local:a']);
  expect([await write('/c', textOf(1_048_577)), keys()]).toEqual([false, ['/b', 'local:a']]);
  expect([await write('/c', textOf(1_048_576)), keys()]).toEqual([true, ['/c', 'local:a']]);
});

test('who comes to an event is never kept', () => {
  for (const key of ['/events/1/rsvps', '/events/1/rsvps?page=2']) {
    phone.db.run("INSERT INTO vault_read_cache VALUES ('7', ?, 1, 'now', 'now', '1')", [key]);
    expect([cache.writeCached('7', key, 2), cache.readCached('7', key)]).toEqual([false, null]);
  }
  const receivedAt = '2026-01-01T00:00:00.000Z';
  expect(cache.writeCached('7', '/events/1', { a: [1] }, receivedAt)).toBe(true);
  expect(cache.readCached('7', '/events/1')).toEqual({ body: { a: [1] }, received_at: receivedAt });
});

test('a prefix is no pattern, and nothing here throws', () => {
  for (const key of ['collect:1', 'collect:2', 'collect', 'collectX1', '%']) cache.writeCached('7', key, 1);
  cache.dropCached('7', '');
  cache.dropCached('7', 'collect:');
  cache.dropCached('7', '%');
  expect(keys()).toEqual(['collect', 'collectX1']);
  cache.dropCachedKey('7', 'collect');
  expect(keys()).toEqual(['collectX1']);
  phone.state.isOpen = false;
  expect([cache.readCached('7', 'collect'), cache.writeCached('7', 'a', 1)]).toEqual([null, false]);
  phone.state.isOpen = true;
  phone.db.exec('DROP TABLE vault_read_cache');
  cache.dropCached('7', 'a');
  expect([cache.readCached('7', 'collect'), cache.writeCached('7', 'a', 1)]).toEqual([null, false]);
});
