import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest';

import type { CardUser } from '@/core/session/cardUser';
import { useAuthStore } from '@/core/session/sessionStore';
import { deleteVaultKey } from '@/core/storage/keyStore';
import { destroyVaultKv } from '@/core/storage/storage';

import { localFailure } from './failureOf';
import { findingOut } from './findingOut';
import { createSender, type OnlineWrite } from './onlineWrite';
import type { WriteOutcome } from './pathSource';

const LOST = localFailure('offline', 'network', true);
const SAVED: WriteOutcome = { kind: 'ok', body: { id: 7 } };
const REFUSED = { ...localFailure('invalid', 'already_decided'), status: 409 };

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());
// a user in the session store makes a vault
afterAll(() => {
  destroyVaultKv();
  deleteVaultKey();
});

/** What the form hears, and how often something went out. */
async function outcomeOf(repeat: OnlineWrite['repeat'], ...outcomes: WriteOutcome[]) {
  const after = vi.fn();
  const ports = {
    isOnline: () => true,
    now: Date.now,
    heardAt: Date.now,
    newKey: () => 'k',
    tries: new NoTries(),
    underway: new Set<string>(),
  };
  const via = vi.fn(async () => outcomes.shift() ?? LOST);
  const sending = findingOut(createSender(ports))({
    method: 'POST',
    path: '/x',
    body: { amount: 5 },
    repeat,
    via,
    after,
  });
  await vi.runAllTimersAsync();
  const end = await sending;
  // the row that asks may go with the next list, so that is read last
  expect(after.mock.calls).toEqual([[end]]);
  return [end.kind, via.mock.calls.length];
}
class NoTries {
  underway = new Set<string>();
  find = () => null;
  put = () => false;
  drop = () => undefined;
}

test('one lost answer is found out without another press, and nothing is sent twice for it', async () => {
  const told = { about: 'invoice 1', says: { amount: 5 } };
  const looked = (list: () => Promise<object[]>) => ({ ...told, list, time: 'at', by: 'me' }) as const;
  expect(await outcomeOf({ ...told, key: 'client_uuid', read: async () => ({ amount: 5 }) }, LOST, SAVED)).toEqual([
    'done',
    2,
  ]);
  expect(await outcomeOf('harmless', LOST, SAVED)).toEqual(['done', 2]);
  // its own decision has counted
  expect(await outcomeOf('harmless', LOST, REFUSED)).toEqual(['unsure', 2]);
  expect(
    await outcomeOf(
      looked(async () => [{ amount: 5, at: new Date() }]),
      LOST,
    ),
  ).toEqual(['done', 1]);
  // the server may still be at it
  expect(
    await outcomeOf(
      looked(async () => []),
      LOST,
    ),
  ).toEqual(['unsure', 1]);
});

test('nothing goes out again for whoever signs in during the pause', async () => {
  const via = vi.fn(async () => LOST);
  const ports = { isOnline: () => true, now: Date.now, heardAt: Date.now, newKey: () => 'k', tries: new NoTries() };
  const sending = findingOut(createSender(ports))({ method: 'POST', path: '/x', body: {}, repeat: 'harmless', via });
  await vi.advanceTimersByTimeAsync(100);
  useAuthStore.setState({ user: { id: 'next' } as CardUser });
  await vi.runAllTimersAsync();
  await sending;
  useAuthStore.setState({ user: null });
  expect(via).toHaveBeenCalledOnce();
});
