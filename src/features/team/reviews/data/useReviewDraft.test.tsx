import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { emptyDraft, type ReviewDraft, setOverall } from './reviewDraft';
import { useReviewDraft } from './useReviewDraft';

test('answers about a colleague stay until they have arrived, and then no late tap brings them back', async () => {
  const kept = new Map<string, ReviewDraft>();
  const store = {
    loadDraft: (id: string) => kept.get(id) ?? null,
    saveDraft: (id: string, draft: ReviewDraft) => void kept.set(id, draft),
    clearDraft: (id: string) => void kept.delete(id),
  };
  const send = vi.fn(async () => 'sent' as const).mockResolvedValueOnce('offline' as never);
  const { result } = renderHook(() => useReviewDraft('f', store as never, send));
  const rate = () => act(() => result.current.apply((draft) => setOverall(draft, 4)));
  rate();
  await act(() => result.current.submit({}));
  expect(kept.get('f')).toEqual(setOverall(emptyDraft(), 4));
  await act(() => result.current.submit({}));
  rate();
  expect(kept.size).toBe(0);
});
