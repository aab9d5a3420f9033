import { type ApprovalRow, isWaitingStatus } from '@/features/requests/approvalRows';

import { decisionFor, type LatestDecisions, stillWaiting } from '../data/decisionState';
import { approvalPath } from '../links';
import { isMyTurn } from './waitingRow';

const submittedAt = ({ submitted_at: at }: ApprovalRow): number => Date.parse(at ?? '') || 0;

interface NextPending {
  readonly ref: string;
  readonly path: string;
  /** With this one. */
  readonly remaining: number;
}

/** Where an approver goes on after a decision: to the request that has waited longest. */
export function nextPending(
  approvals: readonly ApprovalRow[],
  latest: LatestDecisions,
  currentRef: string,
): NextPending | null {
  const waiting = approvals
    // the phone keeps decided ones for a while
    .filter((item) => item.ref !== currentRef && isWaitingStatus(item.status) && isMyTurn(item))
    .filter((item) => stillWaiting(decisionFor(item.ref, item, latest)))
    .flatMap((item) => {
      const path = approvalPath(item.ref);
      return path ? [{ ref: item.ref, path, at: submittedAt(item) }] : [];
    })
    .toSorted((a, b) => a.at - b.at);
  const [next] = waiting;
  return next ? { ref: next.ref, path: next.path, remaining: waiting.length } : null;
}
