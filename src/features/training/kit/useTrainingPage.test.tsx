/*
 * Mounts the training hooks against a stubbed `trainingSource` to check what they let an employee
 * see and do. `context` is replaced with a hand-made grant in each test, so nothing here depends
 * on a session or a network. The flags in `served` decide the outcome, together with the view-as
 * store, which is real and shared between tests.
 */
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { useViewAs } from '@/core/session/view-as/viewAs';

import { NOTHING_SERVED } from '../data/served';
import { trainingSource } from '../data/source';
import { useTrainingBase, useTrainingPage } from './useTrainingPage';

// The view-as store outlives a test, so its whole state is replaced, not merged; otherwise
// `active: true` would leak into the next one.
afterEach(() => {
  vi.restoreAllMocks();
  useViewAs.setState(useViewAs.getInitialState(), true);
});

test('a screen asks for nothing that its employee may not see', () => {
  const load = vi.spyOn(trainingSource, 'load').mockResolvedValue({ kind: 'offline' });
  vi.spyOn(trainingSource, 'peek').mockReturnValue(null);
  const served = { ...NOTHING_SERVED, learn: true };
  const context = { gated: false, owner: '1003', boot: null, receivedAt: null, served } as const;
  vi.spyOn(trainingSource, 'context').mockReturnValue(context);
  const parse = (body: unknown) => body;
  const open = (needs: 'learn' | 'team') =>
    renderHook(() => useTrainingPage({ path: `/training/${needs}`, parse, needs })).result.current.isAllowed;
  expect([open('learn'), open('team')]).toEqual([true, false]);
  // `isAllowed` alone would not prove that nothing was requested; the calls show that the refused
  // screen passed no path on to `load`.
  expect(load.mock.calls.map(([path]) => path)).toEqual(['/training/learn']);
});

test('whoever looks at the app as somebody else begins no lesson: nothing could be queued', () => {
  const served = { ...NOTHING_SERVED, learn: true, play: true };
  const context = { gated: false, owner: '1003', boot: null, receivedAt: null, served } as const;
  vi.spyOn(trainingSource, 'context').mockReturnValue(context);
  const { result } = renderHook(() => useTrainingBase());
  expect(result.current.served).toEqual(served);
  act(() => useViewAs.setState({ active: true }));
  expect(result.current.served).toEqual({ ...served, play: false });
});
