import { act, cleanup, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { INITIAL_LOCK, useLockStore } from '@/core/lock/lockStore';
import { BffError } from '@/core/net/BffError';
import { queryClient } from '@/core/storage/queryCache';

import { usePageReads } from './pageReads';
import { useQueryRead } from './useQueryRead';

const answer = vi.fn();
beforeEach(() => {
  vi.useFakeTimers();
  answer.mockReset().mockResolvedValue(1);
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
  queryClient.clear();
  act(() => useLockStore.setState(INITIAL_LOCK));
});

const open = () =>
  renderHook(() => {
    useQueryRead({ queryKey: ['page'], queryFn: answer, staleTime: 1e9 });
    return usePageReads();
  });
/** How often the server was asked in each of so many minutes. */
async function minutes(count: number): Promise<number[]> {
  const asked = [];
  for (let n = 0; n < count; n++) {
    for (let second = 0; second < 60; second++) await act(() => vi.advanceTimersByTimeAsync(1000));
    asked.push(answer.mock.calls.length);
    answer.mockClear();
  }
  return asked;
}

test.each([
  [403, [1, 0, 0]],
  [500, [5, 1, 1]],
])('a server that always answers %i is asked a few times a minute at most', async (status, expected) => {
  answer.mockRejectedValue(new BffError({ status, code: 'no', kind: 'http' }));
  open();
  expect(await minutes(3)).toEqual(expected);
});

test('a pull asks for young data too, and nothing is asked behind the lock', async () => {
  const { result } = open();
  expect(await minutes(1)).toEqual([1]);
  act(() => result.current.refresh());
  expect(await minutes(1)).toEqual([1]);
  act(() => useLockStore.setState({ appLocked: true }));
  act(() => result.current.refresh());
  expect(await minutes(1)).toEqual([0]);
});
