import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import * as perOwner from '@/core/feature/perOwner';
import type { Nav } from '@/core/feature/useNav';

import * as exportJobs from './exportJobs';
import { recentStore } from './recentStore';
import { defaultConfig } from './reportConfig';
import { useCreateExport } from './useCreateExport';

afterEach(() => void vi.restoreAllMocks());

test.each([
  ['the same employee', false, 1],
  ['the next employee', true, 0],
])('an order that is answered for %s', async (_who, isOther, kept) => {
  const update = vi.spyOn(recentStore, 'update').mockReturnValue();
  const turn = vi.spyOn(perOwner, 'employeeTurn').mockReturnValue(perOwner);
  vi.spyOn(exportJobs, 'createExport').mockImplementation(async () => {
    if (isOther) turn.mockReturnValue({});
    return { kind: 'created', exportId: 'x' };
  });
  const replace = vi.fn<Nav['replace']>();
  const nav: Nav = { inert: false, open: replace, back: () => undefined, replace };
  const { result } = renderHook(() => useCreateExport(nav));
  const config = defaultConfig('alpha', { nowMs: 0, brandIds: [] });
  await act(() => result.current.create({ kind: 'alpha', config, request: { params: {}, sections: [] } }));
  expect([update.mock.calls.length, replace.mock.calls.length]).toEqual([kept, kept]);
});
