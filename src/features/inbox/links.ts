import type { PushLinks } from '@/core/nav/links';
import { splitRef } from '@/core/nav/pushData';
import { pathOf, withQuery } from '@/core/net/paths';

export const APPROVALS_PATH = '/approvals';

/** The numbered documents that have left the company. */
export const REGISTER_PATH = '/register';

/** The list of requests that wait for the employee, of one type if given. */
export const approvalsListPath = (type?: string): string =>
  type ? withQuery(APPROVALS_PATH, { type }) : APPROVALS_PATH;

/** What somebody else may have to decide on. */
const APPROVAL_TYPES: ReadonlySet<string> = new Set([
  'leave',
  'reimbursement',
  'hr_request',
  'design_request',
  'outside_invoice',
  'team_request',
]);
export const isApprovalType = (type: string): boolean => APPROVAL_TYPES.has(type);

/** Where one approval is decided; null when there is nothing to decide. */
export function approvalPath(entityRef: string | null | undefined): string | null {
  const ref = splitRef(entityRef);
  return ref && isApprovalType(ref.type) ? pathOf(APPROVALS_PATH, ref.type, ref.id) : null;
}

export const inboxPushLinks: PushLinks = {
  'approval.waiting': ({ entity_ref: ref }) => (ref ? approvalPath(ref) : APPROVALS_PATH),
};
