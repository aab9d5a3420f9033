import { recordOf } from '@/core/feature/parse';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import type { JsonRecord } from '@/core/sync/record';
import { localNoun } from '@/features/requests/requestNoun';

import { queueItemTitle } from '../queue/queueItemLabel';

const UNSENT: ReadonlySet<OutboxRow['status']> = new Set([
  'pending',
  'inflight',
  'parked',
  'failed',
  'conflict',
  'expired',
]);
/** Changes that nobody would miss. */
const TRIFLES = new Set(['prefs.update', 'inbox.mark_read']);

/** What the employee has done and the office does not have. Field work has names without a point, and pages of its own. */
export const unsentWork = (rows: readonly OutboxRow[]): readonly OutboxRow[] =>
  rows.filter(({ entity, status }) => UNSENT.has(status) && entity.includes('.') && !TRIFLES.has(entity));

/** All that has not arrived, trifles and field work too. A file is part of the change that waits for it. */
export function unsentChanges(rows: readonly OutboxRow[]): readonly OutboxRow[] {
  const unsent = rows.filter(({ status }) => UNSENT.has(status));
  const needed = new Set(unsent.flatMap(({ depends_on: ids }) => ids ?? []));
  return unsent.filter(({ id, operation }) => operation !== 'bff.file_upload' || !needed.has(id));
}

/** What a sign-out would lose: a line for each kind of change, so that the lines add up to the count. */
export function lostWork(ctx: ViewContext, rows: readonly OutboxRow[]) {
  const changes = unsentChanges(rows);
  const kinds = new Map<string, number>();
  for (const title of changes.map((row) => queueItemTitle(ctx, row))) kinds.set(title, (kinds.get(title) ?? 0) + 1);
  return { count: changes.length, lines: [...kinds].map(([title, n]) => (n > 1 ? `${title} (${n})` : title)) };
}

const REQUESTS = new Set(['leave.create', 'hr_request.create', 'outside_invoice.create', 'team_request.create']);

/** The files that a claim brings. Their ids come into its body when they are sent; until then it waits for their rows. */
function receiptsOf({ receipt_file_ids: ids }: JsonRecord, { depends_on: files }: OutboxRow): number {
  return (Array.isArray(ids) && ids.length) || files?.length || 1;
}

function noun(ctx: ViewContext, row: OutboxRow): string | null {
  const body = recordOf(recordOf(row.payload)['body']);
  switch (row.entity) {
    case 'reimbursement.create':
      return tx(ctx, 'me.kind_receipts', { count: receiptsOf(body, row) });
    case 'approval.decide':
      return tx(ctx, 'me.kind_decision');
    case 'document.upload':
      return tx(ctx, 'me.kind_document');
    default:
      return REQUESTS.has(row.entity) ? localNoun(ctx, row.entity, body) || null : null;
  }
}

/** "Annual leave and 2 more", for a sentence or for the start of one. Null when nothing has a name. */
export function itemsText(ctx: ViewContext, rows: readonly OutboxRow[], capitalise = true): string | null {
  const nouns = rows.flatMap((row) => noun(ctx, row) ?? []);
  const [first, second] = nouns;
  if (!first) return null;
  const text =
    nouns.length > 2
      ? tx(ctx, 'me.list_first_and_more', { first, count: nouns.length - 1 })
      : second
        ? tx(ctx, 'me.list_two', { first, second })
        : first;
  return text && capitalise && ctx.lang === 'en' ? text.charAt(0).toUpperCase() + text.slice(1) : text;
}
