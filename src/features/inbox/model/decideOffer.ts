/*
 * Works out whether an employee can approve or reject a request here, or approve it only on the
 * web. What is served, the type, the role and the status are checked first, and each can end it
 * with null. After that the `actions` of the row, where present, overrule what would be derived
 * without them.
 */
import { mayDecideHr, mayDecideType, type TodayVariant } from '@/core/feature/todayVariant';
import { type ApprovalRow, isWaitingStatus } from '@/features/requests/approvalRows';

import { approvalsServed, decideServed, type InboxBootstrap } from '../data/inboxBootstrap';
import { isApprovalType } from '../links';

/** Which decisions the review of a request offers. */
export interface DecideOffer {
  readonly approve: boolean;
  readonly reject: boolean;
  /** Why it can be approved on the web alone. */
  readonly webOnly: string | null;
}

/** Somebody decides alone, so no second signature is needed. */
const isDecidedAlone = ({ route }: ApprovalRow) => route.length === 1 && route[0]?.step === 'approver';

export function webOnlyReason(row: ApprovalRow): string | null {
  const { type, status, detail, actions } = row;
  const isLong = type === 'leave' && detail?.leave_type === 'long';
  if (!actions) return isLong && (status === 'pending_hr' || isDecidedAlone(row)) ? 'decide_on_web' : null;
  // A reason is due only when approving is ruled out and rejecting is not. If both are false, the
  // decision is not this employee's.
  if (actions.approve !== false || actions.reject === false) return null;
  if (actions.web_only) return actions.web_only;
  const needsPaper = type === 'leave' && status === 'pending_hr' && detail?.signed_authorisation_required === true;
  if (needsPaper && !isDecidedAlone(row)) return 'signed_authorisation_required';
  return isLong ? 'decide_on_web' : null;
}

/** Null when there is nothing for this employee to decide. */
export function decideOffer(boot: InboxBootstrap | null, row: ApprovalRow, variant: TodayVariant): DecideOffer | null {
  const { type, status, actions } = row;
  if (!approvalsServed(boot) || !decideServed(boot)) return null;
  if (!isApprovalType(type) || !mayDecideType(variant, type) || !isWaitingStatus(status)) return null;
  if (!mayDecideHr(variant) && variant !== 'team_leader' && !actions) return null;
  const webOnly = webOnlyReason(row);
  const reject = actions ? actions.reject === true : true;
  const approve = actions ? actions.approve === true : webOnly === null;
  // A long leave waiting at HR without actions gives approve false, reject true and
  // 'decide_on_web'. A web reason alone is enough for an offer.
  return approve || reject || webOnly ? { approve, reject, webOnly } : null;
}
