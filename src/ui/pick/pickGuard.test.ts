import { expect, test } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';

import { createPickGuard } from './pickGuard';

/** A sheet, and pickers that a test ends by hand. */
function guarded() {
  const clock = createFakeClock();
  const began = clock.now();
  const opened: [key: string, at: number][] = [];
  const failed: string[] = [];
  const pickers: { end(): void; fail(): void }[] = [];
  const guard = createPickGuard({
    setTimer: clock.after,
    onError: (key: string) => void failed.push(key),
    open(key) {
      opened.push([key, clock.now() - began]);
      return new Promise<void>((end, fail) => void pickers.push({ end, fail: () => fail(new Error('no camera')) }));
    },
  });
  return { ...guard, clock, opened, failed, pickers };
}

test('the picker opens once the sheet is gone, and at the latest after a while', async () => {
  const { choose, sheetClosed, clock, opened, pickers, busy } = guarded();
  sheetClosed();
  expect([choose('camera'), choose('library'), busy()]).toEqual([true, false, true]);
  await clock.advance(100);
  sheetClosed();
  await clock.advance(299);
  expect(opened).toEqual([]);
  await clock.advance(1);
  expect([opened, choose('library')]).toEqual([[['camera', 400]], false]);
  pickers[0]?.end();
  await clock.advance(0);
  expect([busy(), choose('library')]).toEqual([false, true]);
  await clock.advance(1500);
  expect(opened[1]).toEqual(['library', 1900]);
});

test('a picker that never comes back lets the next one in, and does not disturb it later', async () => {
  const { choose, clock, failed, pickers, busy } = guarded();
  choose('camera');
  await clock.advance(1500 + 119_999);
  expect(busy()).toBe(true);
  await clock.advance(1);
  expect([busy(), choose('library')]).toEqual([false, true]);
  await clock.advance(1500);
  pickers[0]?.fail();
  await clock.advance(0);
  expect([failed, busy()]).toEqual([['camera'], true]);
  pickers[1]?.end();
  await clock.advance(200_000);
  expect([failed, busy()]).toEqual([['camera'], false]);
});
