import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { connectivity } from '@/core/net/connectivity';
import { useSyncStore } from '@/core/sync/syncStore';

import { type Recovery, useRecovery } from './useRecovery';

const recover = vi.fn();
const READ: Recovery = { isDue: true, isBusy: false, mayAsk: true, recover };
const setOnline = (isOnline: boolean) => act(() => useSyncStore.setState({ isOnline }));
/** How often it was read again after so many seconds more. */
async function after(seconds: number): Promise<number> {
  for (let second = 0; second < seconds; second++) await act(() => vi.advanceTimersByTimeAsync(1000));
  return recover.mock.calls.splice(0).length;
}

beforeEach(() => {
  vi.useFakeTimers();
  recover.mockClear();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  setOnline(true);
});

test('what has failed is read again ever more seldom, and anew once it has been there', async () => {
  const { rerender } = renderHook(useRecovery, { initialProps: READ });
  expect([await after(4), await after(1), await after(14), await after(1), await after(45)]).toEqual([0, 1, 0, 1, 1]);
  expect(await after(180)).toBe(3);
  rerender({ ...READ, isDue: false });
  expect(await after(180)).toBe(0);
  rerender(READ);
  expect(await after(5)).toBe(1);
});

test('nothing is asked that nobody looks at, or twice at a time', async () => {
  const { rerender } = renderHook(useRecovery, { initialProps: { ...READ, mayAsk: false } });
  expect(await after(300)).toBe(0);
  rerender({ ...READ, isBusy: true });
  expect(await after(300)).toBe(0);
});

test('a slow try is waited for, however it ends', async () => {
  let lose: () => void = vi.fn();
  recover.mockReturnValueOnce(new Promise((_, reject) => (lose = () => reject(new Error('lost')))));
  renderHook(useRecovery, { initialProps: READ });
  expect(await after(300)).toBe(1);
  await act(async () => lose());
  expect([await after(14), await after(1)]).toEqual([0, 1]);
});

test('without a network somebody looks for it, and its return is enough for a read that counts its own tries', async () => {
  const recheck = vi.spyOn(connectivity, 'recheck').mockResolvedValue(false);
  setOnline(false);
  const read = { ...READ, countsTries: true };
  const { rerender } = renderHook(useRecovery, { initialProps: read });
  expect([await after(20), recheck.mock.calls.length]).toEqual([0, 2]);
  let lose: () => void = vi.fn();
  recover.mockReturnValueOnce(new Promise((_, reject) => (lose = () => reject(new Error('lost')))));
  setOnline(true);
  expect([await after(0), await after(300)]).toEqual([1, 0]);
  // the line breaks and returns before that try has failed
  setOnline(false);
  setOnline(true);
  await act(async () => lose());
  expect([await after(0), await after(300)]).toEqual([1, 0]);
  // or it returns while the phone lies in a pocket
  setOnline(false);
  rerender({ ...read, mayAsk: false });
  setOnline(true);
  expect(await after(300)).toBe(0);
  rerender(read);
  expect([await after(0), await after(300)]).toEqual([1, 0]);
});
