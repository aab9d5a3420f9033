import type { PushLink, PushLinks } from '@/core/nav/links';
import { isApprovalType } from '@/features/inbox/links';

export const REQUESTS_PATH = '/requests';

/** One of the employee's own requests. */
export const requestPath = (id: string): string => `${REQUESTS_PATH}/${encodeURIComponent(id)}`;

/** Changes with a form in which they can be corrected while they are on the phone. */
export const EDITABLE_TYPES: ReadonlySet<string> = new Set([
  'leave.create',
  'reimbursement.create',
  'hr_request.create',
  'outside_invoice.create',
]);
/** By the row of the outbox. */
export const editPath = (rowId: string): string => `${REQUESTS_PATH}/edit/${encodeURIComponent(rowId)}`;

const NUMBER = /^[1-9]\d{0,14}$/;
const UUID = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i;

/** Kinds of requests with pages of their own. */
const OWN_PAGES = [
  { kinds: 'request.fms_', type: 'rq_fms', id: NUMBER, base: `${REQUESTS_PATH}/fms` },
  { kinds: 'request.incentive_', type: 'rq_inc', id: NUMBER, base: `${REQUESTS_PATH}/incentive` },
  { kinds: 'request.conf_', type: 'rq_conf', id: UUID, base: `${REQUESTS_PATH}/conference` },
];

const toOwnPage: PushLink = ({ kind }, ref) => {
  const page = OWN_PAGES.find(({ kinds, type }) => kind.startsWith(kinds) && ref?.type === type);
  return page && ref && page.id.test(ref.id) ? `${page.base}/${ref.id}` : REQUESTS_PATH;
};

export const requestsPushLinks: PushLinks = {
  'request.decided': (_, ref) => (ref && isApprovalType(ref.type) ? requestPath(ref.id) : null),
  'request.*': toOwnPage,
  'leave.photos_due': () => REQUESTS_PATH,
};
