import { useEffect, useState, useSyncExternalStore } from 'react';

import { useWrite } from '@/core/feature/useWrite';
import type { ViewContext } from '@/core/format/viewContext';
import { cryptoUuid } from '@/core/storage/randomValues';
import { useSalesSource } from '@/features/sales/useSalesContext';

import { targetsWrite } from '../../data/targetsWrite';
import { refusal } from '../data/answers';
import { afterSave, type TargetsOp } from '../data/draft';
import { useTeamDraft } from '../data/draftStore';
import { changedPeople, createReview } from '../data/review';

/** The review of the change that waits for this brand and month. It stays the same one after it was saved. */
export function useReview(ctx: ViewContext, op: TargetsOp, brandId: string, period: string, onSaved: () => void) {
  const source = useSalesSource();
  const [{ reps: unsaved }, changeDraft] = useTeamDraft(brandId, period);
  const { send } = useWrite({ refusal: (failure) => ctx.t(refusal(failure)) });
  const [review] = useState(() =>
    createReview({
      op,
      brandId,
      period,
      newUuid: cryptoUuid,
      preview: (path, body) => source.write('POST', path, body, { quiet: true }),
      save: (path, body) => send(targetsWrite(source, 'POST', path, body)),
    }),
  );
  const state = useSyncExternalStore(review.subscribe, review.state, review.state);
  useEffect(() => void review.preview(), [review]);

  async function confirm(): Promise<void> {
    const saved = await review.confirm();
    if (!saved) return;
    changeDraft((now) => afterSave(now, op, changedPeople(saved)));
    onSaved();
  }
  return { state, unsaved, confirm: () => void confirm(), retry: () => void review.preview() };
}
