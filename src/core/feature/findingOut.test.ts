import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { localFailure } from './failureOf';
import { findingOut } from './findingOut';
import { createSender, type OnlineWrite } from './onlineWrite';
import type { WriteOutcome } from './pathSource';

const LOST = localFailure('offline', 'network', true);
const SAVED: WriteOutcome = { kind: 'ok', body: { id: 7 } };
const REFUSED = { ...localFailure('invalid', 'already_decided'), status: 409 };

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** What the form hears, and how often something went out. */
async function outcomeOf(repeat: OnlineWrite['repeat'], ...outcomes: WriteOutcome[]) {
  const after = vi.fn();
  const ports = { isOnline: () => true, now: Date.now, heardAt: Date.now, newKey: () => 'k', tries: new NoTries() };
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
  find = () => null;
  put = () => undefined;
  drop = () => undefined;
}

test('one lost answer is found out without another press, and nothing is sent twice for it', async () => {
  const told = { about: 'invoice 1', says: { amount: 5 } };
  const looked = (list: () => Promise<object[]>) => ({ ...told, list, time: 'at', by: 'me' }) as const;
  expect(await outcomeOf({ ...told, key: 'client_uuid', read: async () => ({}) }, LOST, SAVED)).toEqual(['done', 2]);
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
