/*
 * Builds the approver's list from the bootstrap data, the approvals and the outbox. The rows are
 * made once by waitingRows; chips and total are counted over all of them, while the groups and the
 * oldest line see only the rows of the chosen chip. Nothing here sorts, so the order inside a
 * group is the one waitingRows gives. A text can be null, and then the chip, heading or card that
 * needs it is left out.
 */
import { weekdayKey } from '@/core/format/calendarKeys';
import { baghdadDay, dateRange, dayDiff, weekdayOf } from '@/core/format/days';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import type { ApprovalRow } from '@/features/requests/approvalRows';

import { latestByRef } from '../data/decisionState';
import { type InboxBootstrap, mayApprove } from '../data/inboxBootstrap';
import { type InboxCell, type InboxChip, placeRows, type UnplacedCell } from './inboxVM';
import { itemNoun } from './itemNoun';
import { type WaitingApproval, waitingRows } from './waitingRow';

/** In the order of the chips. */
const TYPE_CHIPS = {
  all: 'common.all',
  leave: 'inbox.filter_leave',
  reimbursement: 'inbox.filter_claims',
  hr_request: 'inbox.filter_hr_requests',
  design_request: 'inbox.filter_design',
  outside_invoice: 'osi.filter',
  team_request: 'team_request.filter',
} as const;
export type TypeChip = keyof typeof TYPE_CHIPS;

/**
 * Checks own keys only: `in` would also accept inherited names such as 'toString'. Whatever is not
 * a chip becomes 'all'.
 */
export const parseTypeChip = (type: unknown): TypeChip =>
  typeof type === 'string' && Object.hasOwn(TYPE_CHIPS, type) ? (type as TypeChip) : 'all';

interface ApprovalsListVM {
  readonly title: string | null;
  readonly chips: readonly InboxChip[];
  /** Names the request that has waited too long for the longest time. */
  readonly oldest: string | null;
  readonly cells: readonly InboxCell[];
  /** Those that still wait, whatever the chip. */
  readonly total: number;
}

interface Input {
  readonly data: InboxBootstrap;
  readonly approvals: readonly ApprovalRow[];
  readonly outbox: readonly OutboxRow[];
  readonly type: TypeChip;
}

type Rows = readonly WaitingApproval[];

function chipsOf(ctx: ViewContext, rows: Rows, wanted: TypeChip): readonly InboxChip[] {
  const chips = Object.entries(TYPE_CHIPS).flatMap(([id, key]) => {
    // Decided rows count too, so the "all" chip can say 4 while the total is 3. A type without
    // rows gets no chip.
    const count = id === 'all' ? rows.length : rows.filter(({ type }) => type === id).length;
    const label = count > 0 ? tx(ctx, key) : null;
    return label ? [{ id, label, count }] : [];
  });
  // "all" and one type would be the same list twice
  const offered = chips.length > 2 ? chips : chips.filter(({ id }) => id === 'all');
  // A wanted type that is not offered falls back to "all", so the list is not filtered by a chip
  // that cannot be seen.
  const chosen = offered.some(({ id }) => id === wanted) ? wanted : 'all';
  return offered.map(({ id, label, count }) => ({ id, label, count, selected: id === chosen }));
}

function oldestLine(ctx: ViewContext, approvals: readonly ApprovalRow[], row: WaitingApproval | undefined) {
  // Without an overdue row the ref is undefined, no approval matches, and the result is null.
  const approval = approvals.find(({ ref }) => ref === row?.ref);
  const day = row && baghdadDay(row.submittedMs);
  const type = approval && itemNoun(ctx, approval);
  if (!type || !day) return null;
  // after a week its name would mean a later day
  const isThisWeek = dayDiff(day, baghdadDay(ctx.now)) < 7;
  // Seen from the 10th of March, the 4th is 6 days back and gets its weekday; the 3rd is 7 days
  // back and gets its date.
  const weekday = isThisWeek ? tx(ctx, weekdayKey(weekdayOf(day))) : dateRange(ctx.t, day);
  return weekday && tx(ctx, 'inbox.oldest_type_since_weekday', { type, weekday });
}

function group(
  ctx: ViewContext,
  rows: Rows,
  id: 'overdue' | 'newer' | 'done',
  labelKey: TextKey,
): readonly UnplacedCell[] {
  const label = rows.length > 0 ? tx(ctx, labelKey) : null;
  const tone = id === 'overdue' ? 'amber' : 'plain';
  // A missing label drops the heading alone, and the rows stay. The prefixes keep the keys of
  // headings and rows apart.
  return [
    ...(label ? [{ kind: 'group', key: `g:${id}`, label, tone } as const] : []),
    ...rows.map((row) => ({ kind: 'waiting', key: `w:${row.key}`, row }) as const),
  ];
}

function emptyCard(ctx: ViewContext, { variant }: InboxBootstrap): readonly UnplacedCell[] {
  const key = variant === 'hr' ? 'inbox.nothing_waiting_for_hr' : 'inbox.no_approvals_waiting';
  const title = tx(ctx, key);
  // The title decides whether there is a card at all; the body does not.
  return title ? [{ kind: 'empty', key: 'empty', title, body: tx(ctx, `${key}_body`), tone: 'green' }] : [];
}

/** The requests that wait for the employee, those that have waited too long first. */
export function approvalsListVM(ctx: ViewContext, { data, approvals, outbox, type }: Input): ApprovalsListVM {
  const rows = mayApprove(data) ? waitingRows(ctx, approvals, latestByRef(outbox), true) : [];
  const chips = chipsOf(ctx, rows, type);
  // Without rows there are no chips, so none is selected and 'all' has to stand in.
  const chosen = chips.find(({ selected }) => selected)?.id ?? 'all';
  const shown = chosen === 'all' ? rows : rows.filter((row) => row.type === chosen);
  // Has to keep the order of the rows, oldest first: its first entry is the one named as the
  // oldest below.
  const overdue = shown.filter((row) => row.overdue);
  // The three groups share no row as long as overdue rows are also waiting. An overdue row that no
  // longer waits would show up again under 'done', with the same key.
  const others = shown.filter((row) => row.waiting && !row.overdue);
  const cells = [
    ...group(ctx, overdue, 'overdue', 'inbox.overdue_2_days'),
    ...group(ctx, others, 'newer', overdue.length > 0 ? 'inbox.newer' : 'inbox.waiting_for_you'),
    ...group(
      ctx,
      shown.filter((row) => !row.waiting),
      'done',
      'inbox.done_group',
    ),
  ];
  return {
    title: tx(ctx, 'services.incoming_requests'),
    chips,
    oldest: oldestLine(ctx, approvals, overdue[0]),
    cells: placeRows(cells.length > 0 ? cells : emptyCard(ctx, data)),
    total: rows.filter(({ waiting }) => waiting).length,
  };
}
