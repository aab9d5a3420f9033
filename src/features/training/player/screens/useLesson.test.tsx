import { act, renderHook } from '@testing-library/react';
import { StrictMode } from 'react';
import { afterEach, expect, test, vi } from 'vitest';

import { parsePackage } from '../../data/lessonPackage';
import { realTrainingOutbox } from '../../data/send';
import { useLesson } from './useLesson';

afterEach(() => void vi.restoreAllMocks());

const options = ['a', 'b'].map((id) => ({ id, text: id }));
const LESSON = parsePackage({
  lesson_id: 'l',
  content_sha256: 'x',
  items: [
    { id: 'known', type: 'mcq', body: { choices: options } },
    { id: 'newer', type: 'hotspot' },
  ],
})!;

test('start, answers and finish are sent once each, however often one taps and the screen is drawn', async () => {
  const queued = vi.spyOn(realTrainingOutbox, 'enqueue').mockImplementation((change) => ({ id: change.type }) as never);
  const waiting: (() => void)[] = [];
  vi.spyOn(realTrainingOutbox, 'settle').mockImplementation(
    () => new Promise((settle) => waiting.push(() => settle({ kind: 'queued' }))),
  );
  const { result, rerender } = renderHook(() => useLesson(LESSON), { wrapper: StrictMode });
  const twice = async (action: Parameters<typeof result.current.dispatch>[0]) => {
    act(() => {
      for (let tap = 0; tap < 2; tap++) result.current.dispatch(action);
    });
    rerender();
    await act(async () => waiting.splice(0).forEach((settle) => settle()));
  };
  await twice({ type: 'choose', id: 'b' });
  await twice({ type: 'check' });
  expect(result.current.state.phase).toBe('feedback');
  await twice({ type: 'continue', now: 1 });
  expect(result.current.state.phase).toBe('results');
  expect(queued.mock.calls.map(([{ type, payload }]) => [type, Object(payload).answer])).toEqual([
    ['training.attempt_start', undefined],
    ['training.answer', { choice: ['b'] }],
    ['training.answer', { skipped: 'unsupported' }],
    ['training.attempt_finish', undefined],
  ]);
});
