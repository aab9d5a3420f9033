/*
 * Runs `useLesson` against an outbox whose `enqueue` and `settle` are replaced, and reads off what
 * would have been sent. The first test doubles each tap and renders in strict mode, to show that
 * repeated effects and actions still give one message apiece. The second drives a made-up clock
 * and a made-up navigation focus, to show that time away from the screen is taken off both
 * durations. Spies are restored after each test, since the outbox and the clock are shared
 * objects.
 */
import { act, renderHook } from '@testing-library/react';
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { StrictMode } from 'react';
import { afterEach, expect, test, vi } from 'vitest';

import { clock } from '@/platform/clock/clock';

import { parsePackage } from '../../data/lessonPackage';
import { realTrainingOutbox } from '../../data/send';
import { useLesson } from './useLesson';

afterEach(() => void vi.restoreAllMocks());

const options = ['a', 'b'].map((id) => ({ id, text: id }));
/**
 * One question of a type the app knows and one it does not, so a run covers both a real answer and
 * a skip.
 */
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
  // Holds the settling back, so that both taps and a further render happen while the message is
  // still under way. `twice` then releases whatever has gathered.
  const waiting: (() => void)[] = [];
  vi.spyOn(realTrainingOutbox, 'settle').mockImplementation(
    () => new Promise((settle) => waiting.push(() => settle({ kind: 'queued' }))),
  );
  const { result, rerender } = renderHook(() => useLesson(LESSON), { wrapper: StrictMode });
  const twice = async (action: Parameters<typeof result.current.dispatch>[0]) => {
    // Both dispatches share one `act`, so no effect runs between them; that is the quickest double
    // tap there can be.
    act(() => {
      for (let tap = 0; tap < 2; tap++) result.current.dispatch(action);
    });
    rerender();
    await act(async () => waiting.splice(0).forEach((settle) => settle()));
  };
  await twice({ type: 'choose', id: 'b' });
  await twice({ type: 'check' });
  expect(result.current.state.phase).toBe('feedback');
  // The first of the two taps moves from `known` to `newer`, the second passes `newer` before it
  // was ever drawn. Its skip must be sent all the same.
  await twice({ type: 'continue', now: 1 });
  expect(result.current.state.phase).toBe('results');
  // The order counts too: the start comes first, the skip before the finish.
  expect(queued.mock.calls.map(([{ type, payload }]) => [type, Object(payload).answer])).toEqual([
    ['training.attempt_start', undefined],
    ['training.answer', { choice: ['b'] }],
    ['training.answer', { skipped: 'unsupported' }],
    ['training.attempt_finish', undefined],
  ]);
});

test('a night behind another page is no time of learning', async () => {
  const queued = vi.spyOn(realTrainingOutbox, 'enqueue').mockImplementation((change) => ({ id: change.type }) as never);
  vi.spyOn(realTrainingOutbox, 'settle').mockResolvedValue({ kind: 'queued' });
  const now = vi.spyOn(clock, 'now').mockReturnValue(0);
  // The hook's listeners are collected here, so that the test can announce a change of focus
  // itself.
  const listeners = new Set<() => void>();
  let isFocused = true;
  function addListener(_: string, hear: () => void) {
    listeners.add(hear);
    return () => void listeners.delete(hear);
  }
  const screen = { isFocused: () => isFocused, addListener };
  const { result } = renderHook(() => useLesson(LESSON), {
    wrapper: ({ children }) => <NavigationContext value={screen as never}>{children}</NavigationContext>,
  });
  // The clock and the focus are set before the listeners hear of it, because they read both at
  // that moment.
  const at = (ms: number, looks: boolean) => {
    now.mockReturnValue(ms);
    isFocused = looks;
    act(() => listeners.forEach((hear) => hear()));
  };
  // Away from 20 seconds until 12 hours.
  at(20_000, false);
  at(43_200_000, true);
  now.mockReturnValue(43_210_000);
  for (const action of [{ type: 'choose', id: 'b' }, { type: 'check' }] as const)
    await act(async () => result.current.dispatch(action));
  // The first continue leads to the unknown question, the second past it to the finish.
  await act(async () => result.current.dispatch({ type: 'continue', now: clock.now() }));
  await act(async () => result.current.dispatch({ type: 'continue', now: clock.now() }));
  const sent = queued.mock.calls.map(([{ payload }]) => Object(payload));
  // 20 seconds before leaving and 10 after coming back make 30: 43,210,000 less the 43,180,000
  // away is 30,000 ms. The answer is the second message, after the start; the finish is the last
  // and counts in seconds.
  expect([sent[1]?.time_ms, sent.at(-1)?.time_spent_sec]).toEqual([30_000, 30]);
});
