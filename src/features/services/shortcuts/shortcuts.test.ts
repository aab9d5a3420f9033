import { expect, test, vi } from 'vitest';

import { fakeReadPorts } from '@/core/feature/testing/fakePorts';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { cleanKeys, keysOf, pickPins, placeAt, removeAt, type ShortcutCard, slotsOf } from '../slots';
import { createPinsSource, pinnedKeys, savePins } from './pins';

const card = (key: string): ShortcutCard => ({ key, title: key, icon: 'doc', tone: 'blue', target: `/${key}` });
const CARDS = new Map(['a', 'b', 'c', 'd', 'e'].map((key) => [key, card(key)]));
const slots = (...keys: string[]) => slotsOf(keys, CARDS);

test('a slot takes a card and gives it up, the others stay in their places, and no card stands twice', () => {
  const two = slots('a', 'gone', 'b');
  const after = [
    placeAt(two, card('c'), 3),
    placeAt(two, card('c'), null),
    placeAt(two, card('c'), 0),
    placeAt(two, card('b'), 0),
    removeAt(two, 0),
    two,
  ];
  expect(after.map((list) => keysOf(list).join())).toEqual(['a,,b,c', 'a,c,b,', 'c,,b,', 'b,,a,', ',,b,', 'a,,b,']);
});

test("the server's list keeps its gaps, also when it is nothing else", () => {
  expect([['a', 7, 'a', ' b ', 'c'], ['', ''], [], null].map(cleanKeys)).toEqual([
    ['a', '', '', 'b'],
    ['', ''],
    null,
    null,
  ]);
});

const MAY = '2026-05-01T08:00:00Z';
const JUNE = '2026-06-01T08:00:00Z';
test.each([
  ['nothing chosen', null, null, null],
  ['only the server has a choice', null, { savedKeys: ['s'], savedAt: MAY }, ['s']],
  ['only the phone has one', { keys: ['p'], at: MAY }, { savedKeys: null, savedAt: JUNE }, ['p']],
  ['both of one age', { keys: ['p'], at: MAY }, { savedKeys: ['s'], savedAt: MAY }, ['p']],
  ['another phone was later', { keys: ['p'], at: MAY }, { savedKeys: ['s'], savedAt: JUNE }, ['s']],
  ['a server without a time', { keys: ['p'], at: MAY }, { savedKeys: ['s'], savedAt: null }, ['p']],
  ['a time that cannot be read', { keys: ['p'], at: 'May' }, { savedKeys: ['s'], savedAt: null }, ['s']],
])('which choice counts: %s', (_, local, server, keys) => {
  expect(pickPins(local, server)).toEqual(keys);
});

/** A phone, and the server's copy of the choice as its bootstrap has it. */
function phone() {
  const kept = new Map<string, string>();
  const kv = {
    get: (key: string) => kept.get(key) ?? null,
    set: (key: string, value: string) => void kept.set(key, value),
  };
  let rows: readonly OutboxRow[] = [];
  const enqueue = vi.fn(() => {
    const row = { id: String(rows.length), entity: 'home.shortcuts.set', status: 'pending' } as OutboxRow;
    rows = [...rows, row];
    return row;
  });
  const discard = vi.fn((id: string) => {
    rows = rows.filter((row) => row.id !== id);
  });
  const bodyOf = (keys: readonly string[], at: string) => ({
    employee: {},
    today: { home_shortcuts: { keys, updated_at: at } },
    supported_mutations: ['home.shortcuts.set'],
  });
  const ports = fakeReadPorts({ body: bodyOf(['old'], MAY), listOutbox: () => rows });
  const source = createPinsSource(ports, kv);
  const read = () => {
    const snapshot = source.read();
    if (snapshot.gated || !snapshot.data) throw new Error('nothing stored');
    return { ...snapshot, home: snapshot.data.home };
  };
  return {
    enqueue,
    pinned: () => pinnedKeys(read().local, read().isUnsent, read().home),
    save: (...keys: string[]) =>
      savePins(keys, read().home, { enqueue, discard, outbox: () => rows, changed: () => undefined }, kv),
    sent(at: string) {
      const answer = JSON.stringify({ data: { updated_at: at } });
      rows = [{ entity: 'home.shortcuts.set', status: 'done', result_json: answer } as OutboxRow];
    },
    stored: (keys: readonly string[], at: string) => ports.storeBootstrap(bodyOf(keys, at), at),
    waiting: () => rows.length,
  };
}

test('a choice stays through sending, whatever the clock of the phone says, and a later one of another phone wins', () => {
  const { pinned, save, sent, stored, waiting } = phone();
  expect(pinned()).toEqual(['old']);
  save('a');
  save('a', '', 'b');
  expect([pinned(), waiting()]).toEqual([['a', '', 'b'], 1]);
  stored(['other'], JUNE); // before the phone's own has arrived
  expect(pinned()).toEqual(['a', '', 'b']);
  sent('2026-06-02T08:00:00Z'); // and no bootstrap has told of that yet
  expect(pinned()).toEqual(['a', '', 'b']);
  stored(['other'], '2026-06-03T08:00:00Z');
  expect(pinned()).toEqual(['other']);
});

test('what cannot be queued is not kept either', () => {
  const { enqueue, pinned, save } = phone();
  enqueue.mockImplementation(() => {
    throw new Error('vault_unavailable');
  });
  expect(() => save('a')).toThrow('vault_unavailable');
  expect(pinned()).toEqual(['old']);
});
