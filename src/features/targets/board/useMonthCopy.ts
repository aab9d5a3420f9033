import { useCallback } from 'react';

import { previousPeriod } from '@/core/format/periods';

import { withPending } from './data/draft';
import { useTeamDraft } from './data/draftStore';

/** Puts a copy of the month before aside for review. */
export function useMonthCopy(brandId: string | null, period: string): () => void {
  const [, change] = useTeamDraft(brandId, period);
  return useCallback(
    () =>
      change((draft) => withPending(draft, { kind: 'copy', from_period: previousPeriod(period), pct_change: null })),
    [change, period],
  );
}
