import { expect, test, vi } from 'vitest';

import type { VaultItem } from '@/core/storage/vaultItems';

import type { AppGate } from './gate';
import { parseEach } from './lastValue';
import { recordOf } from './parse';
import { createSnapshotSource, type SnapshotPorts } from './snapshotSource';
import { fakeReadPorts } from './testing/fakePorts';

const item = (id: string, title: unknown): VaultItem => ({ id, version: 1, updated_at: null, data: { title } });

function news(ports: SnapshotPorts) {
  const parse = vi.fn(({ data }: VaultItem) => {
    const { title } = recordOf(data);
    return typeof title === 'string' ? { title } : null;
  });
  const posts = parseEach(parse);
  const source = createSnapshotSource(ports, {
    parse: (body) => (recordOf(body)['news'] ? { isServed: true } : null),
    collections: () => ['news', 'events'],
    lists: (data, owner) => ({ posts: data ? posts(ports.listVaultItems('news', owner)) : [] }),
  });
  return { source, parse };
}

test('reading again gives the same lists, and a changed item is parsed alone', () => {
  let items = [item('a', 'A'), item('b', 7), item('c', 'C')];
  const { source, parse } = news(fakeReadPorts({ body: { news: true }, listVaultItems: () => items }));
  const first = source.read();
  expect(first).toMatchObject({ gated: false, owner: '1003', posts: [{ title: 'A' }, { title: 'C' }] });
  expect(source.read()).toEqual(first);
  items = items.with(0, item('a', 'A2'));
  const next = source.read();
  expect(next).toMatchObject({ posts: [{ title: 'A2' }, { title: 'C' }] });
  expect([parse.mock.calls.length, !next.gated && !first.gated && next.posts[1] === first.posts[1]]).toEqual([4, true]);
});

test('nothing is read behind the gate, and without a bootstrap or an owner the lists are empty', () => {
  const listVaultItems = vi.fn(() => [item('a', 'A')]);
  const gate = (): AppGate => 'app_lock';
  expect(news(fakeReadPorts({ gate, listVaultItems })).source.read()).toEqual({ gated: true });
  const empty = { gated: false, data: null, receivedAt: null, posts: [] };
  const noBootstrap = news(fakeReadPorts({ readStoredBootstrap: () => null, listVaultItems }));
  expect(noBootstrap.source.read()).toEqual({ ...empty, owner: '1003' });
  expect(news(fakeReadPorts({ owner: () => null, listVaultItems })).source.read()).toEqual({ ...empty, owner: null });
  expect(listVaultItems).not.toHaveBeenCalled();
});

test('a refresh runs once, pulls what is served, and fails only with the bootstrap', async () => {
  const pullCollection = vi.fn(async () => {
    throw new Error('no line');
  });
  const state = { gate: 'vault_locked' as AppGate, isOnline: false };
  const syncNow = vi.fn(async () => undefined);
  const fetchBootstrap = vi.fn(async () => ({ status: 'not_modified' as const, body: null, bytes: 0 }));
  const { gate, isOnline } = { gate: () => state.gate, isOnline: () => state.isOnline };
  const { source } = news(
    fakeReadPorts({ body: { news: 1 }, gate, isOnline, pullCollection, syncNow, fetchBootstrap }),
  );
  expect(await source.refresh()).toBe('idle');
  state.gate = 'open';
  expect(await Promise.all([source.refresh(), source.refresh()])).toEqual(['not_modified', 'not_modified']);
  expect([fetchBootstrap.mock.calls.length, pullCollection.mock.calls, syncNow.mock.calls.length]).toEqual([
    1,
    [['news'], ['events']],
    0,
  ]);
  state.isOnline = true;
  await source.refresh();
  expect(syncNow).toHaveBeenCalledOnce();
  fetchBootstrap.mockRejectedValueOnce(new Error('network'));
  expect(await source.refresh()).toBe('error');
});

test('a feature can ask that a failed pull counts', async () => {
  const ports = fakeReadPorts({ pullCollection: () => Promise.reject(new Error('no line')) });
  const feature = { parse: () => ({}), collections: () => ['documents'] as const, lists: () => ({}) };
  expect(await createSnapshotSource(ports, { ...feature, pullMustWork: true }).refresh()).toBe('error');
});
