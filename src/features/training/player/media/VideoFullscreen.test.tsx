import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { appState } from '@/platform/app-state/appState.node';
import { setVideoModule } from '@/platform/video/getVideoModule.node';
import type { VideoProps } from '@/platform/video/port';

import { videoLabels } from '../model/cardsVM';
import { VideoFullscreen } from './VideoFullscreen';

let video: VideoProps;
beforeAll(() => lendTexts());
beforeEach(() => {
  vi.useFakeTimers();
  setVideoModule((props) => {
    video = props;
    return null;
  });
});
afterEach(() => {
  vi.useRealTimers();
  setVideoModule(null);
});

/** The phone's player tells its place every second, whether it moves or not. */
function run(seconds: number, placeAt: (second: number) => number): void {
  for (let second = 1; second <= seconds; second++) {
    act(() => {
      vi.advanceTimersByTime(1000);
      video.onPosition?.(placeAt(second), 60);
    });
  }
}

test('a video that does not begin, or stops on the way, lets the learner go on without it', () => {
  const onClose = vi.fn();
  const labels = videoLabels(viewContext(0, 'en'));
  render(<VideoFullscreen uri="https://a/v.mp4" startAt={0} durationSec={60} labels={labels} onClose={onClose} />);
  const isBroken = () => screen.queryByText('The video does not play') !== null;
  run(14, () => 0);
  expect(isBroken()).toBe(false);
  run(1, () => 0);
  expect(isBroken()).toBe(true);

  fireEvent.click(screen.getByText('Try again'));
  run(20, (second) => second);
  expect(isBroken()).toBe(false);
  run(15, () => 20);
  fireEvent.click(screen.getByText('Go on without it'));
  expect(onClose).toHaveBeenCalledWith({ pos: 20, duration: 60, ended: false, failed: true });
});

test.each([
  ['the phone, for a call', [() => video.onPause?.()]],
  ['another app, before it has begun', [() => appState.move('background'), () => appState.move('active')]],
])('a video that was stopped by %s waits for the learner, and is not broken', (_who, steps) => {
  const labels = videoLabels(viewContext(0, 'en'));
  render(<VideoFullscreen uri="https://a/v.mp4" startAt={0} durationSec={60} labels={labels} onClose={vi.fn()} />);
  expect(video.paused).toBe(false);
  for (const step of steps) act(step);
  run(20, () => 0);
  expect(video.paused).toBe(true);
  expect(screen.queryByText('The video does not play')).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: labels.resume }));
  expect(video.paused).toBe(false);
});
