import { useMemo } from 'react';

import type { Pieces } from '../../pieces';
import { editRep, type RepDraft, type TargetScope, type TargetsOp, withPending } from './draft';
import { useTeamDraft } from './draftStore';

/** One person's unsaved figures, and the ways to change them. `scope` holds until another is chosen. */
export function useRepEdit(employeeId: string, brandId: string, period: string, scope: TargetScope) {
  const [draft, change] = useTeamDraft(brandId, period);
  const ways = useMemo(() => {
    const edit = (next: (now: RepDraft) => Partial<RepDraft>) =>
      change((now) => {
        const own = now.reps[employeeId] ?? { scope, skus: {} };
        return editRep(now, employeeId, { ...own, ...next(own) });
      });
    return {
      setPieces: (sku: string, pieces: Pieces) => edit(({ skus }) => ({ skus: { ...skus, [sku]: pieces } })),
      setScope: (chosen: TargetScope) => edit(() => ({ scope: chosen })),
      /** The change waits for review from now on. */
      review: (op: TargetsOp) => change((now) => withPending(now, op)),
    };
  }, [change, employeeId, scope]);
  return { edit: draft.reps[employeeId] ?? null, ...ways };
}
