import { lossOf } from '@/core/feature/askToDiscard';
import { isRecord, recordOf } from '@/core/feature/parse';
import { toldOf, type Told } from '@/core/feature/settle';
import { toLatinDigits } from '@/core/format/bidi';
import { formatLocalDate } from '@/core/format/dates';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import type { OutboxStatus } from '@/core/sync/policy';
import { isLoneFile } from '@/core/sync/uploads/loneFile';
import { EDITABLE_TYPES, editPath } from '@/features/requests/links';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import type { TintTone } from '@/ui/looks/glass/gx';

import { queueItemTitle } from './queueItemLabel';

interface StatusLook {
  readonly tone: TintTone;
  readonly icon: GlassIconName;
}

const LOOKS: Readonly<Record<OutboxStatus, StatusLook>> = {
  pending: { tone: 'amber', icon: 'time-outline' },
  inflight: { tone: 'blue', icon: 'sync-outline' },
  done: { tone: 'green', icon: 'checkmark-circle-outline' },
  failed: { tone: 'red', icon: 'alert-circle-outline' },
  conflict: { tone: 'red', icon: 'git-compare-outline' },
  expired: { tone: 'red', icon: 'hourglass-outline' },
  superseded: { tone: 'gray', icon: 'swap-horizontal-outline' },
  parked: { tone: 'blue', icon: 'pause-circle-outline' },
};

/** Changes that wait for the employee: nothing more happens to them by itself. */
const RETURNED: ReadonlySet<Told> = new Set(['refused', 'filed_earlier']);
const GONE: ReadonlySet<OutboxStatus> = new Set(['done', 'superseded']);

const MOMENT = { month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' } as const;

/** By the phone's own clock; a text that is no time stays as it is. */
export function fmtDateTime(at: string, lang: string): string {
  const date = new Date(at);
  if (Number.isNaN(date.getTime())) return at;
  return toLatinDigits(formatLocalDate(date, lang === 'ar' ? 'ar-IQ' : 'en-US', MOMENT));
}

const PREVIEW_LENGTH = 600;

export function payloadPreview(payload: unknown): string {
  try {
    const text = JSON.stringify(payload) as string | undefined;
    if (text === undefined) return '—';
    return text.length > PREVIEW_LENGTH ? `${text.slice(0, PREVIEW_LENGTH)}…` : text;
  } catch {
    return String(payload);
  }
}

/** Whoever has the address of an upload can write there. */
function withoutLink(payload: unknown): unknown {
  if (!isRecord(payload)) return payload;
  const { upload_url: _, ...rest } = payload;
  return rest;
}

export interface QueueDetail {
  readonly label: string;
  readonly value: string;
  /** As it is sent, and not written for people. */
  readonly isData?: boolean;
}

export interface QueueRow {
  readonly id: string;
  readonly title: string;
  readonly status: StatusLook & { readonly label: string };
  /** When it was made. */
  readonly time: string;
  readonly details: readonly QueueDetail[];
  /** The form in which it can be corrected and sent again. */
  readonly editPath: string | null;
  /** Files go with the change that they belong to, and never alone: it would be sent without them. */
  readonly canDiscard: boolean;
  readonly discardText: string;
}

interface QueueGroup {
  readonly key: 'returned' | 'waiting';
  readonly title: string | null;
  readonly rows: readonly QueueRow[];
}

const editPathOf = (row: OutboxRow): string | null =>
  EDITABLE_TYPES.has(row.entity) && row.status !== 'inflight' && toldOf(row) !== 'filed_earlier'
    ? editPath(row.id)
    : null;

const canDiscard = (row: OutboxRow): boolean =>
  row.status !== 'inflight' && (isLoneFile(row) || (row.kind === 'bff' && row.operation !== 'bff.file_upload'));

function rowOf(ctx: ViewContext, row: OutboxRow, isNeeded: boolean): QueueRow {
  const told = toldOf(row);
  const { id, status, created_at: made, updated_at: changed, attempt_count: attempts, payload } = row;
  const isWaiting = told === 'unsure' && status === 'pending';
  const statusKey = told === 'filed_earlier' ? 'filed_earlier' : isWaiting ? 'unsure' : status;
  const details: readonly { label: TextKey; value: string | null; isData?: true }[] = [
    { label: 'sync.detail_made', value: fmtDateTime(made, ctx.lang) },
    { label: 'sync.detail_last_try', value: attempts > 0 ? fmtDateTime(changed, ctx.lang) : null },
    {
      label: 'sync.detail_content',
      value: payloadPreview(withoutLink(recordOf(payload)['body'] ?? payload)),
      isData: true,
    },
  ];
  return {
    id,
    title: queueItemTitle(ctx, row),
    status: { ...LOOKS[status], label: tx(ctx, `sync.status_${statusKey}`) ?? status },
    time: fmtDateTime(made, ctx.lang),
    details: details.flatMap(({ label, value, isData }) => (value ? [{ label: ctx.t(label), value, isData }] : [])),
    editPath: editPathOf(row),
    canDiscard: canDiscard(row) && !isNeeded,
    discardText: ctx.t(lossOf(row)),
  };
}

/** What came back first, then what is still on its way; the oldest of each on top. */
export function queueVM(ctx: ViewContext, rows: readonly OutboxRow[], signInNeeded = false): readonly QueueGroup[] {
  const here = rows.filter(({ status }) => !GONE.has(status));
  // what depends on a change could never be sent without it
  const needed = new Set(here.flatMap(({ depends_on: ids }) => ids ?? []));
  const titles = {
    returned: 'sync.queue_returned',
    waiting: signInNeeded ? 'sync.queue_waiting_for_sign_in' : 'sync.queue_waiting',
  } as const;
  const groupOf = (key: QueueGroup['key'], wantReturned: boolean): QueueGroup => ({
    key,
    title: tx(ctx, titles[key]),
    rows: here
      .filter((row) => RETURNED.has(toldOf(row)) === wantReturned)
      .map((row) => rowOf(ctx, row, needed.has(row.id))),
  });
  return [groupOf('returned', true), groupOf('waiting', false)].filter(({ rows: own }) => own.length > 0);
}
