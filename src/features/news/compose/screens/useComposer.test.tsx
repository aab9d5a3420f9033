/*
 * Checks that sending from the preview leads back to the audience step, and queues nothing, once
 * the options show that the author has no team. The options change between two renders, as if the
 * answer had come while the preview was open.
 */
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import type { AudienceOptions } from '../../data/authorReads';
import type { News } from '../../data/useNews';
import { BOOT } from '../../testing/samples';
import { initialDraft } from '../model/draft';
import type { Opening } from '../model/opening';
import { useComposer } from './useComposer';

afterEach(() => vi.useRealTimers());

test.each([null, { max: 5 }])('an author whose team turns out to be empty does not post to nobody: %o', (people) => {
  vi.useFakeTimers();
  let options: AudienceOptions | null = null;
  const enqueue = vi.fn(() => ({ id: 'row' }));
  // Offline the hook's own read gives null, so the options come from `lastAudience`. `inert` is
  // false because an inert screen would not send anyway, and the test would prove nothing.
  const news = {
    source: { audience: async () => null, lastAudience: () => options },
    outbox: { enqueue, drainSoon: () => undefined },
    inert: false,
    online: false,
  } as unknown as News;
  const draft = { ...initialDraft('reporting_tree', 'ar'), titleAr: 'أ', bodyAr: 'ب' };
  const opening: Opening = { boot: BOOT, draft, step: 'preview', errors: [], post: null, row: null };
  const { result, rerender } = renderHook(() => useComposer(news, opening));
  options = { company_size: 9, tree: null, teams: [], brands: [], people };
  rerender();
  act(() => result.current.next());
  expect([result.current.step, enqueue.mock.calls]).toEqual(['audience', []]);
});
