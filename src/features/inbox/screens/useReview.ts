import { useMemo, useState } from 'react';

import { useCtx } from '@/core/feature/useCtx';

import { decisionFor, latestByRef } from '../data/decisionState';
import type { InboxBootstrap } from '../data/inboxBootstrap';
import type { InboxSnapshot } from '../data/inboxSource';
import { nextPending } from '../model/nextPending';
import { reviewVM } from '../model/reviewVM';
import { useReviewItem } from './useReviewItem';

interface Wanted {
  readonly type: string;
  readonly id: string;
  readonly snapshot: Extract<InboxSnapshot, { gated: false }>;
  readonly data: InboxBootstrap;
  readonly now: number;
  readonly inert: boolean;
}

/** One request with everything that its review shows. */
export function useReview({ type, id, snapshot, data, now, inert }: Wanted) {
  const ctx = useCtx(now);
  const { approvals, outbox } = snapshot;
  const { variant } = data;
  const ref = `${type}:${id}`;
  const latest = useMemo(() => latestByRef(outbox), [outbox]);
  const stored = useMemo(() => approvals.find((row) => row.ref === ref), [approvals, ref]);
  const { item, current, missing, load } = useReviewItem({ type, id, stored, variant, inert });
  const state = useMemo(() => decisionFor(ref, current, latest), [ref, current, latest]);
  const [fileError, setFileError] = useState(false);

  // the conflict is over once the new version is here, but the approver still has to hear of it
  const overtaken = state.kind === 'none' && latest.get(ref)?.row.status === 'conflict';
  const vm = useMemo(
    () => reviewVM(ctx, { item, state, data, variant, type, fileError, overtaken }),
    [ctx, item, state, data, variant, type, fileError, overtaken],
  );
  return {
    ctx,
    item,
    isGone: current === null,
    /** Nothing to show yet, unless there is a decision to tell of. */
    missing: state.kind === 'none' || (state.kind === 'not_waiting' && !state.rowId) ? missing : null,
    load,
    latest,
    state,
    vm,
    next: useMemo(() => nextPending(approvals, latest, ref), [approvals, latest, ref]),
    setFileError,
  };
}
