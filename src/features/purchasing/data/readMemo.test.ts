import { expect, test, vi } from 'vitest';

import { BffError } from '@/core/net/BffError';
import { memoryKv } from '@/core/storage/memoryKv';

import { readHome } from './account';
import { TASKS_KEY } from './keptReads';
import { createPoSession } from './session';

const HOME = readHome({ user_id: 'u-1' });
const lists = (...mine: string[]) => ({ mine, queue: [], following: [], all: [] });

function phone(kv = memoryKv()) {
  const world = { now: 1000, isCurrent: true };
  const session = createPoSession({ kv: () => kv, now: () => world.now, isCurrent: () => world.isCurrent });
  if (!session.state().cache) session.rememberHome(HOME);
  const answers: ((value: unknown) => void)[] = [];
  const load = () => new Promise((resolve) => answers.push(resolve));
  const answer = async (n: number, value: unknown) => (await vi.waitUntil(() => answers[n], { interval: 1 }))(value);
  const { memo } = session.state();
  return { kv, world, session, memo, load, answers, answer, shown: () => memo.get(TASKS_KEY).value };
}

test('reads share a request and stay fresh for 45 s; a pull makes its own, and the latest wins', async () => {
  const { memo, load, answer, answers, shown, world } = phone();
  const shared = [memo.readIfStale(TASKS_KEY, load), memo.readIfStale(TASKS_KEY, load)];
  await vi.waitUntil(() => answers[0], { interval: 1 });
  const pull = memo.read(TASKS_KEY, load, { own: true });
  await answer(1, lists('new'));
  await answer(0, lists('old'));
  await Promise.all([...shared, pull]);
  world.now += 44_999;
  await memo.readIfStale(TASKS_KEY, load);
  expect([answers.length, shown()]).toEqual([2, lists('new')]);

  world.now += 1;
  await memo.readIfStale(TASKS_KEY, () => Promise.reject(new Error('no signal')));
  expect(memo.get(TASKS_KEY)).toMatchObject({ value: lists('new'), failure: { error: expect.any(Error) } });
});

test('an answer from before a write, or during an edit, is dropped and asked for again', async () => {
  const { memo, load, answer, answers, shown } = phone();
  await memo.read(TASKS_KEY, async () => lists('painted'));
  const reading = memo.read(TASKS_KEY, load);
  await vi.waitUntil(() => answers[0], { interval: 1 });
  memo.wrote();
  await answer(0, lists('before the write'));
  await vi.waitUntil(() => answers[1], { interval: 1 });
  void memo.inTurn('t-1', load);
  await answer(1, lists('during the edit'));
  await answer(2, null);
  await vi.waitUntil(() => answers[3], { interval: 1 });
  expect(shown()).toEqual(lists('painted'));
  await answer(3, lists('after'));
  await reading;
  expect(shown()).toEqual(lists('after'));
});

test('what is refused now is neither shown any longer nor after a restart', async () => {
  const { kv, memo, shown } = phone();
  await memo.read(TASKS_KEY, async () => lists('withdrawn'));
  await memo.read(TASKS_KEY, () => Promise.reject(new BffError({ kind: 'http', status: 403, code: 'forbidden' })));
  expect([shown(), phone(kv).shown()]).toEqual([undefined, undefined]);
});

test('a copy outlasts a restart, and goes when the account is unlinked', async () => {
  const { kv, memo } = phone();
  await memo.read(TASKS_KEY, async () => lists('kept'));
  const restarted = phone(kv);
  expect(restarted.shown()).toEqual(lists('kept'));
  restarted.session.rememberHome(null);
  restarted.session.rememberHome(HOME);
  expect(restarted.session.state().memo.get(TASKS_KEY).value).toBeUndefined();
});

test('after a change of employee a late answer is not stored and a waiting edit is not sent', async () => {
  const { kv, memo, session, load, answer, answers, world } = phone();
  const send = vi.fn(async () => null);
  const pending = [memo.inTurn('t-1', load), memo.inTurn('t-1', send), memo.read(TASKS_KEY, load)];
  await vi.waitUntil(() => answers[1], { interval: 1 });
  world.isCurrent = false;
  session.rememberHome(readHome({ user_id: 'u-late' }));
  await Promise.all([answer(0, lists('late')), answer(1, lists('late')), ...pending]);
  expect(send).not.toHaveBeenCalled();
  const next = phone(kv);
  expect([next.shown(), next.session.state().cache]).toMatchObject([undefined, { home: { user_id: 'u-1' } }]);
});
