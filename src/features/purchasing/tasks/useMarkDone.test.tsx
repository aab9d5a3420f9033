import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { localFailure } from '@/core/feature/failureOf';
import { clock } from '@/platform/clock/clock';

import { poWrites } from '../data/poWrites';
import type { PoTask } from '../data/task';
import { useMarkDone } from './useMarkDone';

afterEach(() => vi.restoreAllMocks());

test('several tasks are ticked in a row, and none that has just come under the finger', async () => {
  let now = clock.now();
  vi.spyOn(clock, 'now').mockImplementation(() => now);
  const { setStatus } = poWrites;
  const marked = vi
    .spyOn(poWrites, 'setStatus')
    .mockImplementation((...change) => ({ ...setStatus(...change), via: async () => localFailure('conflict') }));
  const { result, rerender } = renderHook(useMarkDone, { initialProps: [{ id: 'a' }, { id: 'b' }] });
  async function tickAfter(ms: number, id: string): Promise<void> {
    now += ms;
    await act(async () => result.current.onDone({ id, status: 'open' } as Partial<PoTask> as PoTask));
  }
  await tickAfter(1000, 'a');
  await tickAfter(200, 'b');
  rerender([{ id: 'a' }, { id: 'c' }]); // one step went, the next one came
  await tickAfter(200, 'c');
  expect(marked.mock.calls.map(([id]) => id)).toEqual(['a', 'b']);
});
