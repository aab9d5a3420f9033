/*
 * Checks the parts of the kit whose rules are easy to break: how stored scores map to three
 * buttons, how long the shutter waits, and what a photo keeps when the phone gives no place. Time
 * and location are faked, and both are put back after each test.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';
import { location } from '@/platform/location/location.node';

import { reactionBucket } from './reaction';
import { ReactionTriad } from './ReactionTriad';
import { signShotOf } from './signShot';
import { useCameraWarmup } from './useCameraWarmup';

beforeAll(() => lendTexts());
afterEach(() => {
  vi.useRealTimers();
  location.reset();
});

test('a stored score shows as one of three choices, and a press stores that choice’s own', () => {
  // Only exactly 3 is neutral, so 2.5 already counts as positive. Zero and a number in a string
  // are no score.
  expect([2, 2.5, 3, 0, '5'].map(reactionBucket)).toEqual(['negative', 'positive', 'neutral', null, null]);
  const onChange = vi.fn();
  render(<ReactionTriad value={4} onChange={onChange} />);
  // The stored 4 shows as positive, and pressing that checked button reports 5, the score the
  // choice stands for.
  fireEvent.click(screen.getByRole('radio', { checked: true }));
  expect(onChange.mock.calls).toEqual([[5]]);
});

test('the shutter waits after the camera’s last report, and again after it was covered', () => {
  vi.useFakeTimers();
  const { result, rerender } = renderHook(useCameraWarmup, { initialProps: true });
  const readyAfter = (ms: number) => {
    act(() => void vi.advanceTimersByTime(ms));
    return result.current.ready;
  };
  act(result.current.onCameraReady);
  expect(readyAfter(1000)).toBe(false);
  // A second report restarts the wait of 1200 ms: 1000 ms after it the shutter is still closed,
  // and 200 ms later it opens.
  act(result.current.onCameraReady);
  expect([readyAfter(1000), readyAfter(200)]).toEqual([false, true]);
  // Covering the camera clears its reports, so time alone does not make it ready again; it has to
  // report anew.
  rerender(false);
  rerender(true);
  expect(readyAfter(5000)).toBe(false);
});

test('a photo without a place is still a photo', async () => {
  await location.set({ services: false });
  expect(await signShotOf('sign.jpg')).toMatchObject({ uri: 'sign.jpg', lat: null, accuracy: null, mocked: false });
});
