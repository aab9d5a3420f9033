import { agrees } from '@/core/feature/agrees';
import { lookUp } from '@/core/feature/lookUp';
import { type JsonRecord, textOf } from '@/core/feature/parse';

import { isWaitingStatus } from './approvalRows';
import type { BriefDetail } from './requestDetail';

interface Listed {
  readonly id: string;
  readonly type: string;
  readonly status: string;
  readonly submitted_at?: string | null;
  readonly detail: Partial<BriefDetail> | null;
}

/** What tells one request of a kind from the next, by the names that the form and the server share. */
const SAYS: Readonly<Record<string, readonly string[]>> = {
  reimbursement: ['amount', 'incurred_on', 'category', 'description'],
  hr_request: ['kind', 'addressed_to', 'letter_language', 'body'],
  outside_invoice: ['client_name', 'invoice_no', 'invoice_date'],
  team_request: ['kind', 'reason'],
};

/** The phone's clock may be wrong by hours, and of the last days it knows the ids of what it has sent. */
const SLACK_MS = 86_400_000;

function isCopy(kind: string, body: JsonRecord, { type, status, detail }: Listed): boolean {
  if (type !== kind || !detail) return false;
  if (kind !== 'leave') {
    const names = lookUp(SAYS, kind);
    const sent = Object.fromEntries((names ?? []).map((name) => [name, body[name]]));
    return isWaitingStatus(status) && names !== undefined && agrees(detail, sent) === true;
  }
  // nobody has two leaves on one day. One over New Year became two, so its days are only the first of them
  const [from, to] = [textOf(body['from']) ?? '', textOf(body['to']) ?? ''];
  const isThere = isWaitingStatus(status) || status === 'approved';
  return isThere && Boolean(detail.from && detail.to) && detail.from === from && String(detail.to) <= to;
}

interface Lost {
  /** Of the change, as in `leave.create`. */
  readonly type: string;
  readonly body: JsonRecord;
  readonly createdAt: string;
}

/**
 * The server's copy of a request whose answers were all lost: it is not there twice, though its row still waits on the
 * phone. `taken`: copies that belong to other rows.
 */
export function listedCopy<Row extends Listed>(
  { type, body, createdAt }: Lost,
  listed: readonly Row[],
  taken?: ReadonlySet<string>,
): Row | undefined {
  const isOlder = ({ submitted_at: at }: Listed) => Date.parse(at ?? '') + SLACK_MS < Date.parse(createdAt);
  return listed.find(
    (request) => !taken?.has(request.id) && !isOlder(request) && isCopy(type.replace(/\.create$/, ''), body, request),
  );
}
