import { lookUp } from '@/core/feature/lookUp';
import type { PushLinks } from '@/core/nav/links';
import { pathOf, withQuery } from '@/core/net/paths';
import { requestPath as designPath } from '@/features/design/links';
import { APPROVALS_PATH, isApprovalType } from '@/features/inbox/links';

import { rqPushPath } from './to-owner/rqPaths';

export const REQUESTS_PATH = '/requests';
export const LEAVE_PATH = '/leave';

const withKind = (path: string, kind?: string): string => (kind ? withQuery(path, { kind }) : path);
/** A new leave, of a kind if given: a chip such as `work_day_off`. */
export const leaveFormPath = (kind?: string): string => withKind(`${LEAVE_PATH}/new`, kind);
/** A new request to HR, of a kind if given. */
export const askHrPath = (kind?: string): string => withKind(`${REQUESTS_PATH}/hr`, kind);

/** Where the services are that every employee has. */
export const SERVICES_LINKS = {
  leave: LEAVE_PATH,
  requestLeave: leaveFormPath(),
  requests: REQUESTS_PATH,
  claim: `${REQUESTS_PATH}/claim`,
  outsideInvoice: `${REQUESTS_PATH}/outside-invoice`,
  askHr: askHrPath(),
  settings: '/me',
  incoming: APPROVALS_PATH,
} as const;

type Granted<Key extends string> = Readonly<Record<Key, string | null>>;

/** With the ones that the server grants or not. Other areas hand their rows to the Services tab ready-made. */
export const servicesLinksFor = (
  { payslips, documents }: Granted<'payslips' | 'documents'>,
  people: Granted<'card' | 'directory'> = { card: null, directory: null },
) => ({ ...SERVICES_LINKS, payslips, documents, ...people });
export type ServicesLinks = ReturnType<typeof servicesLinksFor>;

/** One of the employee's own requests. */
export const requestPath = (id: string): string => pathOf(REQUESTS_PATH, id);

/** Changes with a form in which they can be corrected while they are on the phone. */
export const EDITABLE_TYPES: ReadonlySet<string> = new Set([
  'leave.create',
  'reimbursement.create',
  'hr_request.create',
  'outside_invoice.create',
]);
/** Of a request that is still on the phone, by its row in the outbox. */
export const editPath = (rowId: string): string => pathOf(REQUESTS_PATH, 'edit', rowId);

const EDIT_ROUTES: Readonly<Record<string, string | undefined>> = {
  'leave.create': `${LEAVE_PATH}/new`,
  'reimbursement.create': `${REQUESTS_PATH}/claim`,
  'hr_request.create': `${REQUESTS_PATH}/hr`,
  'outside_invoice.create': `${REQUESTS_PATH}/outside-invoice`,
};
/** The form that opens such a change again; null for one without a form. */
export function editFormPath(type: string, rowId: string): string | null {
  const form = lookUp(EDIT_ROUTES, type);
  return form ? withQuery(form, { edit: rowId }) : null;
}

export const requestsPushLinks: PushLinks = {
  'request.decided': (_, ref) =>
    ref && isApprovalType(ref.type) ? (ref.type === 'design_request' ? designPath : requestPath)(ref.id) : null,
  'request.*': ({ kind }, ref) => rqPushPath(kind, ref && `${ref.type}:${ref.id}`),
  'leave.photos_due': () => REQUESTS_PATH,
};
