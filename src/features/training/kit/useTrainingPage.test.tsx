import { renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { NOTHING_SERVED } from '../data/served';
import { trainingSource } from '../data/source';
import { useTrainingPage } from './useTrainingPage';

afterEach(() => void vi.restoreAllMocks());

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
  expect(load.mock.calls.map(([path]) => path)).toEqual(['/training/learn']);
});
