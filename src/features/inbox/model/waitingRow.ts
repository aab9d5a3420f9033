import { leftOutIfBroken } from '@/core/feature/leftOutIfBroken';
import { lookUp } from '@/core/feature/lookUp';
import { dateRange } from '@/core/format/days';
import { run } from '@/core/format/names';
import { isOverdue, timeLabel } from '@/core/format/timeLabel';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { type ApprovalRow, isWaitingStatus } from '@/features/requests/approvalRows';
import { claimAmountText, ownClaimAmount } from '@/features/requests/claimAmount';
import { localPill, openStepOf, type PillSpec, serverPill } from '@/features/requests/requestPills';
import type { IconName } from '@/ui/icon/glyphs';

import { decisionFor, type DecisionState, type LatestDecisions, stillWaiting } from '../data/decisionState';
import { approvalPath } from '../links';
import { itemNoun, requestIcon } from './itemNoun';
import type { RowTone } from './notice';

/** A request in a list of those that the employee decides on. */
export interface WaitingApproval {
  readonly key: string;
  readonly ref: string;
  readonly type: string;
  readonly tone: RowTone;
  readonly tile: IconName;
  readonly title: string;
  readonly meta: string | null;
  readonly target: string | null;
  readonly pill: PillSpec | null;
  readonly time: string | null;
  /** The employee still has to decide. */
  readonly waiting: boolean;
  readonly overdue: boolean;
  readonly submittedMs: number;
}

/** Which of an approver's desks a request lies on, where somebody has two. */
type StepLabel = 'hr_step' | 'your_team';

/** Who the request waits for: `hr`, `team` for a manager, or another stage by its name. */
function stepOf({ status, route }: ApprovalRow): string {
  if (status === 'pending_hr') return 'hr';
  const { step = 'manager' } = route.find(({ decided_at: at }) => at === null) ?? {};
  return step === 'manager' ? 'team' : step;
}

/** The parts of a title that are there, in order. */
export const joinTitle = (parts: readonly (string | null | undefined)[]): string => parts.filter(Boolean).join(' · ');

const TONES: Readonly<Record<string, RowTone>> = { leave: 'blue', reimbursement: 'green', outside_invoice: 'green' };

function toneOf({ type, status }: ApprovalRow, state: DecisionState, overdue: boolean): RowTone {
  if (state.kind === 'failed' || status === 'rejected') return 'red';
  return overdue ? 'amber' : (lookUp(TONES, type) ?? 'stone');
}

/** The facts by which an approver knows the request: when, how long, how much. */
function metaOf(ctx: ViewContext, { detail }: ApprovalRow): string | null {
  const { from, to, working_days: days, amount, client_name: client } = detail ?? {};
  const dinars = ownClaimAmount(amount);
  const parts = [
    dateRange(ctx.t, from, to),
    days ? tx(ctx, 'services.working_days_count', { days, count: days }) : null,
    dinars === null ? null : claimAmountText(ctx, dinars),
    client,
  ];
  return joinTitle(parts) || null;
}

function pillOf(ctx: ViewContext, row: ApprovalRow, state: DecisionState, label: StepLabel | null): PillSpec | null {
  switch (state.kind) {
    case 'queued':
      return localPill(ctx, 'pending', state.isUnsure);
    case 'sending':
      return localPill(ctx, 'inflight');
    case 'failed':
      return localPill(ctx, 'failed');
    case 'changed': {
      const text = tx(ctx, 'inbox.this_request_changed');
      return text ? { tone: 'amber', label: text } : null;
    }
    case 'already_decided':
      return serverPill(ctx, row.type, state.current?.status ?? row.status);
    case 'sent':
      return isWaitingStatus(row.status) ? sentPill(ctx) : serverPill(ctx, row.type, row.status);
    default: {
      // what has gone on from here stands among those that wait
      const isFurther = !isMyTurn(row) && stepOf(row) !== 'team';
      if (!isWaitingStatus(row.status) || isFurther)
        return serverPill(ctx, row.type, row.status, openStepOf(row.route));
      const text = label && tx(ctx, `inbox.${label}`);
      return text ? { tone: 'stone', label: text } : null;
    }
  }
}

function sentPill(ctx: ViewContext): PillSpec | null {
  const label = tx(ctx, 'today.sent');
  return label ? { tone: 'green', label, icon: 'check' } : null;
}

/** The server says whose turn it is; an older one does not, and then it is everybody's whose list has the request. */
export const isMyTurn = ({ actions }: ApprovalRow): boolean =>
  !actions || actions.approve === true || actions.reject === true || Boolean(actions.web_only);

function waitingRow(
  ctx: ViewContext,
  row: ApprovalRow,
  state: DecisionState,
  label: StepLabel | null = null,
): WaitingApproval | null {
  const kind = itemNoun(ctx, row);
  if (!kind) return null;
  const name = run(row.detail?.requester?.name, ctx.lang);
  // on a request that has changed, the decision did not count
  const isUndecided = stillWaiting(state) || state.kind === 'changed';
  const waiting = isWaitingStatus(row.status) && isUndecided && isMyTurn(row);
  const overdue = waiting && isOverdue(ctx.now, row.submitted_at);
  return {
    key: row.ref,
    ref: row.ref,
    type: row.type,
    tone: toneOf(row, state, overdue),
    tile: requestIcon(row.type),
    title: (name && tx(ctx, 'inbox.name_kind', { name, kind })) || kind,
    meta: metaOf(ctx, row),
    target: approvalPath(row.ref),
    pill: pillOf(ctx, row, state, label),
    time: timeLabel(ctx, row.submitted_at),
    waiting,
    overdue,
    submittedMs: Date.parse(row.submitted_at ?? '') || 0,
  };
}

/** Oldest first. `splitBySteps` tells apart those on an approver's two desks. */
export function waitingRows(
  ctx: ViewContext,
  approvals: readonly ApprovalRow[],
  latest: LatestDecisions,
  splitBySteps = false,
): readonly WaitingApproval[] {
  // what went on to HR from here lies on neither
  const here = approvals.filter((row) => isWaitingStatus(row.status) && isMyTurn(row));
  const steps = new Set(splitBySteps ? here.map(stepOf) : []);
  const hasTwoDesks = steps.has('hr') && steps.has('team');
  const labelOf = (row: ApprovalRow): StepLabel => (stepOf(row) === 'hr' ? 'hr_step' : 'your_team');
  return approvals
    .map((row) =>
      leftOutIfBroken('approvals', () =>
        waitingRow(ctx, row, decisionFor(row.ref, row, latest), hasTwoDesks ? labelOf(row) : null),
      ),
    )
    .filter((row) => row !== null)
    .toSorted((a, b) => a.submittedMs - b.submittedMs);
}
