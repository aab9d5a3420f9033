/** What the server keeps in step with the phone. */
export const COLLECTIONS = [
  'approvals',
  'inbox',
  'requests',
  'news',
  'documents',
  'visit_flags',
  'payslips',
  'directory',
  'events',
] as const;
export type Collection = (typeof COLLECTIONS)[number];

const DAY_MS = 86_400_000;

/** Of these the phone forgets what is old. The others hold what is still open, or still true. */
export const RETENTION_MS: Readonly<Partial<Record<Collection, number>>> = {
  inbox: 180 * DAY_MS,
  requests: 730 * DAY_MS,
  news: 365 * DAY_MS,
  payslips: 1095 * DAY_MS,
};

const isRequest = /^(leave\.|reimbursement\.create$|hr_request\.create$|outside_invoice\.|team_request\.|bonus\.)/;

/** Where the server's answer to a change belongs. */
export function collectionForMutation(mutationType: string): Collection | null {
  if (isRequest.test(mutationType)) return 'requests';
  if (mutationType === 'approval.decide') return 'approvals';
  if (mutationType.startsWith('news.') && mutationType !== 'news.mark_read') return 'news';
  if (mutationType === 'document.upload') return 'documents';
  return mutationType === 'visit_flag.explain' || mutationType === 'visit_flag.review' ? 'visit_flags' : null;
}

function timeOf(text: unknown): number | null {
  const time = typeof text === 'string' ? Date.parse(text) : Number.NaN;
  return Number.isNaN(time) ? null : time;
}

/** How old an item is for the reader, in epoch milliseconds; null when nothing in it is a date. */
export function itemDate(collection: Collection, data: unknown, updatedAt: string | null): number | null {
  const fields = (typeof data === 'object' && data !== null ? data : {}) as Readonly<Record<string, unknown>>;
  const ownDate = (): number | null => {
    if (collection === 'requests') return timeOf(fields['submitted_at']);
    if (collection !== 'payslips') return timeOf(fields['created_at']);
    const period = fields['period'];
    return typeof period === 'string' && /^\d{4}-\d{2}$/.test(period) ? timeOf(`${period}-01T00:00:00Z`) : null;
  };
  return ownDate() ?? timeOf(updatedAt);
}
