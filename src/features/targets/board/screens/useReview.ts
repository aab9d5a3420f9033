import { useEffect, useState, useSyncExternalStore } from 'react';

import { useSend } from '@/core/feature/useSend';
import { cryptoUuid } from '@/core/storage/randomValues';
import { useSalesSource } from '@/features/sales/useSalesContext';

import { afterSave, type TargetsOp } from '../data/draft';
import { useTeamDraft } from '../data/draftStore';
import { changedPeople, createReview } from '../data/review';

/** The review of the change that waits for this brand and month. It stays the same one after it was saved. */
export function useReview(op: TargetsOp, brandId: string, period: string, onSaved: () => void) {
  const source = useSalesSource();
  const [, changeDraft] = useTeamDraft(brandId, period);
  const { run } = useSend();
  const [review] = useState(() =>
    createReview({
      op,
      brandId,
      period,
      newUuid: cryptoUuid,
      post: (path, body, quiet) => source.write('POST', path, body, { quiet }),
    }),
  );
  const state = useSyncExternalStore(review.subscribe, review.state, review.state);
  useEffect(() => void review.preview(), [review]);

  async function confirm(): Promise<void> {
    const saved = await run(review.confirm);
    if (!saved) return;
    changeDraft((now) => afterSave(now, op, changedPeople(saved)));
    onSaved();
  }
  return { state, confirm: () => void confirm(), retry: () => void review.preview() };
}
