import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';

import { emptyDraft, type ReviewDraft, setOverall } from './reviewDraft';
import { useReviewDraft } from './useReviewDraft';

test('answers about a colleague stay until they have arrived, and then no late tap brings them back', () => {
  const kept = new Map<string, ReviewDraft>();
  const store = {
    loadDraft: (id: string) => kept.get(id) ?? null,
    saveDraft: (id: string, draft: ReviewDraft) => void kept.set(id, draft),
    clearDraft: (id: string) => void kept.delete(id),
  };
  const { result } = renderHook(() => useReviewDraft('f', store as never));
  const rate = () => act(() => result.current.apply((draft) => setOverall(draft, 4)));
  rate();
  expect(kept.get('f')).toEqual(setOverall(emptyDraft(), 4));
  result.current.drop();
  rate();
  expect(kept.size).toBe(0);
});
