import { useRef, useState } from 'react';

import { latchedSubmit } from '@/core/feature/latchedSubmit';
import { useHaptic } from '@/core/feature/useHaptic';
import { isViewingAs } from '@/core/session/view-as/viewAs';
import type { ApprovalRow } from '@/features/requests/approvalRows';

import type { DecisionState, LatestDecisions } from '../data/decisionState';
import type { DecidePorts } from '../data/inboxEnv';
import type { ApproveOptions } from '../decisionActions';
import {
  acknowledge,
  decideApprove,
  type DecideError,
  decideReapprove,
  decideReject,
  type DecideResult,
  undoDecision,
} from '../model/decide';

interface Review {
  readonly item: ApprovalRow | null;
  readonly state: DecisionState;
  readonly latest: LatestDecisions;
  readonly ports: DecidePorts;
  readonly online: boolean;
  readonly inert: boolean;
}

/** Decides on one request, once. */
export function useDecide({ item, state, latest, ports, online, inert }: Review) {
  const decidedIn = useRef<LatestDecisions>(null);
  const play = useHaptic(inert);
  const [error, setError] = useState<DecideError | 'failed' | null>(null);

  function submit(decide: (on: ApprovalRow) => DecideResult): void {
    if (inert || !item) return;
    // one for each state of the queue that the approver has seen: what comes after it is another decision
    const latch = { current: decidedIn.current === latest };
    const result = latchedSubmit(latch, () => decide(item));
    if (!result) return;
    if (latch.current) decidedIn.current = latest;
    setError(result.ok ? null : result.error);
    play(result.ok ? 'success' : 'warning');
  }

  return {
    /** The decision was not even kept on the phone. Whoever looks as somebody else is told why by the app. */
    isLost: (error === 'vault_unavailable' || error === 'failed') && !isViewingAs(),
    approve: (options: ApproveOptions): void =>
      submit((on) => decideApprove(ports, { item: on, online, latest }, options)),
    reject: (reason: string, optional: boolean): void =>
      submit((on) => decideReject(ports, { item: on, online, latest }, reason, { optional })),
    reapprove: (reason: string, documentNo: string | null): void =>
      submit((on) => decideReapprove(ports, on, reason, online, { documentNo })),
    undo(): void {
      if (!inert) undoDecision(ports, state);
    },
    acknowledge(): void {
      if (!inert) acknowledge(ports, state);
    },
    /** Once the approver has the new version, the decision on the old one means nothing. */
    dropOutdated(): void {
      if (state.kind === 'changed') ports.discard(state.rowId);
    },
  };
}
