/*
 * Runs the ordering hook against a faked server call and checks what it leaves behind: the job
 * stored, the page opened, the notice, the wait and the `client_uuid` that was sent. The store's
 * update and the navigation are mocks, so a test counts their calls. These counts are cleared
 * after each test, while the spies themselves stay in place.
 */
import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import * as api from '@/core/feature/callApi';
import * as perOwner from '@/core/feature/perOwner';
import type { Nav } from '@/core/feature/useNav';
import { BffError } from '@/core/net/BffError';
import { openVaultKv } from '@/core/storage/storage';
import { clock } from '@/platform/clock/clock';

import { recentStore } from './recentStore';
import { defaultConfig } from './reportConfig';
import { useCreateExport } from './useCreateExport';

const replace = vi.fn<Nav['replace']>();
const nav: Nav = { inert: false, open: replace, back: () => undefined, replace };
const config = defaultConfig('alpha', { nowMs: 0, brandIds: [] });
const request = vi.spyOn(api, 'callApi');
beforeEach(() => void vi.spyOn(recentStore, 'update').mockReturnValue());
afterEach(() => void vi.clearAllMocks());

function order() {
  const { result } = renderHook(() => useCreateExport(nav));
  const press = (brand: string) =>
    act(() => result.current.create({ kind: 'alpha', config, request: { params: { brand }, sections: [] } }));
  return { result, press };
}
/**
 * A refusal with a wait in its details. The hook counts it down and leaves the notice empty.
 */
const limited = (wait: unknown) =>
  new BffError({ kind: 'http', status: 429, code: 'rate_limited', details: { retry_after_s: wait } });

test.each([
  ['the same employee', false, 1],
  ['the next employee', true, 0],
])('an order that is answered for %s', async (_who, isOther, kept) => {
  // The hook compares the turn from before the sending with the one at the answer by identity, so
  // any object will do, and a new one midway is the next employee.
  const turn = vi.spyOn(perOwner, 'employeeTurn').mockReturnValue(perOwner);
  request.mockImplementationOnce(async () => {
    if (isOther) turn.mockReturnValue({});
    return { export_id: 'x' };
  });
  await order().press('a');
  turn.mockRestore();
  expect([vi.mocked(recentStore.update).mock.calls.length, replace.mock.calls.length]).toEqual([kept, kept]);
});

// An id that is no text makes no job, though the order itself went through. A wait of 12.2 seconds
// shows as 13, rounded up, and one that cannot be read as 60.
test.each([
  [{ export_id: 42 }, 'reports.create_failed', 0],
  [limited(12.2), '', 13],
  [limited('none'), '', 60],
])('an order that is answered with %o', async (answer, notice, waitS) => {
  request.mockImplementationOnce(async () => {
    if (answer instanceof Error) throw answer;
    return answer;
  });
  const { result, press } = order();
  await press('a');
  expect(result.current).toMatchObject({ notice, waitS });
});

test('after a lost answer the same order is the same job, and another report another', async () => {
  request
    .mockRejectedValueOnce(new BffError({ kind: 'network', code: 'network' }))
    .mockResolvedValue({ export_id: 'x' });
  const { press } = order();
  // The presses are awaited in turn, so that the second finds the first already lost.
  for (const brand of ['a', 'a', 'b']) await press(brand);
  const [lost, again, other] = request.mock.calls.map(([, , body]) => (body as { client_uuid: string }).client_uuid);
  expect([again === lost, other === lost]).toEqual([true, false]);
});

test.each([
  ['at once', 0, true],
  ['an hour later', 3_600_000, false],
])('a report that was ordered before the page was left, and %s again', async (_when, later, isSame) => {
  openVaultKv('7'); // a try is known there once its page has gone
  request
    .mockRejectedValueOnce(new BffError({ kind: 'timeout', code: 'timeout' }))
    .mockRejectedValueOnce(new BffError({ kind: 'timeout', code: 'timeout' }))
    .mockResolvedValue({ export_id: 'x' });
  await order().press('a');
  expect(replace).not.toHaveBeenCalled();
  // Taken out before the spy is set; otherwise the mocked `now` would call itself without end.
  const { now } = clock;
  const time = vi.spyOn(clock, 'now').mockImplementation(() => now() + later);
  await order().press('a');
  time.mockRestore();
  const keys = request.mock.calls.map(([, , body]) => (body as { client_uuid: string }).client_uuid);
  expect([vi.mocked(recentStore.update).mock.calls.length, replace.mock.calls.length]).toEqual([1, 1]);
  // The last key sent against the first: at once it is still the old order, an hour later a new
  // one.
  expect(keys.at(-1) === keys[0]).toBe(isSame);
});
