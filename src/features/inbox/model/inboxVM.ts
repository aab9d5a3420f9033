import { lastValue } from '@/core/feature/lastValue';
import { leftOutIfBroken } from '@/core/feature/leftOutIfBroken';
import { groupAt, TIME_GROUPS, type TimeGroup } from '@/core/format/timeLabel';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { PushOptions } from '@/core/nav/links';
import { splitRef } from '@/core/nav/pushData';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import type { CompanyFeed } from '@/features/news/useCompanyFeed';
import { type ApprovalRow, seesApprovals } from '@/features/requests/approvalRows';

import { latestByRef } from '../data/decisionState';
import { type InboxBootstrap, inboxServed, mayApprove } from '../data/inboxBootstrap';
import type { InboxItem } from '../data/inboxItems';
import { approvalsListPath, isApprovalType } from '../links';
import { locallyRead } from '../localReads';
import { f3For, type ServedFeatures } from './itemRoute';
import { type InboxRow, itemRow } from './itemRow';
import { CATEGORY_KEYS } from './itemText';
import { type WaitingApproval, waitingRows } from './waitingRow';

type Category = keyof typeof CATEGORY_KEYS;
type ChipId = Category | 'all';
/** The chips after "all" and "approvals". */
export const CATEGORY_ORDER = (Object.keys(CATEGORY_KEYS) as Category[]).filter((id) => id !== 'approvals');

const CHIP_KEYS: Readonly<Record<ChipId, TextKey>> = { all: 'common.all', ...CATEGORY_KEYS };
const GROUP_KEY: Readonly<Record<TimeGroup, TextKey>> = {
  today: 'inbox.today',
  week: 'inbox.this_week',
  earlier: 'inbox.earlier',
};
/** So many waiting requests stand above the notifications; all of them have a page of their own. */
const WAITING_MAX = 5;

export interface InboxChip {
  readonly id: string;
  readonly label: string;
  readonly count: number;
  readonly selected: boolean;
}

/** Where a row stands in its group, which then looks like one card. */
interface Place {
  readonly first: boolean;
  readonly last: boolean;
}

type RowCell =
  | { readonly kind: 'waiting'; readonly key: string; readonly row: WaitingApproval }
  | { readonly kind: 'item'; readonly key: string; readonly row: InboxRow };

type OtherCell =
  | { readonly kind: 'group'; readonly key: string; readonly label: string; readonly tone?: 'plain' | 'amber' }
  | { readonly kind: 'all_requests'; readonly key: string; readonly label: string; readonly target: string }
  | {
      readonly kind: 'empty';
      readonly key: string;
      readonly title: string;
      readonly body: string | null;
      readonly tone: 'stone' | 'green';
    };

/** One line of a list. */
export type InboxCell = (RowCell & Place) | OtherCell | CompanyFeed['cells'][number];
export type UnplacedCell = RowCell | OtherCell;

const isRow = (cell: UnplacedCell | undefined): cell is RowCell => cell?.kind === 'waiting' || cell?.kind === 'item';

/** Rows that follow one another become one card. */
export const placeRows = (cells: readonly UnplacedCell[]): readonly InboxCell[] =>
  cells.map((cell, at) =>
    isRow(cell) ? { ...cell, first: !isRow(cells[at - 1]), last: !isRow(cells[at + 1]) } : cell,
  );

export interface InboxVM {
  readonly title: string | null;
  /** Null when there is nothing to choose from. */
  readonly chips: readonly InboxChip[] | null;
  readonly cells: readonly InboxCell[];
  readonly waitingCount: number;
  /** What "mark all read" marks. */
  readonly unreadIds: readonly string[];
  /** There are notifications below the last one of `cells`. */
  readonly more: boolean;
}

interface Input {
  readonly data: InboxBootstrap;
  readonly approvals: readonly ApprovalRow[];
  /** Newest first. */
  readonly inbox: readonly InboxItem[];
  readonly outbox: readonly OutboxRow[];
  /** Read a moment ago. */
  readonly readHere?: ReadonlySet<string>;
  readonly chip: string;
  readonly tapper: PushOptions;
  /** How many notifications to write: a phone keeps half a year of them. */
  readonly limit?: number;
  /** The company's posts, which take the place of their notifications under their chip. */
  readonly company?: CompanyFeed | null;
}

const waitingCells = (rows: readonly WaitingApproval[]) =>
  rows.map((row) => ({ kind: 'waiting', key: `waiting:${row.key}`, row }) as const);

/** Requests under their heading, and the way to the rest of them. */
function waitingBlock(
  ctx: ViewContext,
  rows: readonly WaitingApproval[],
  waitingCount: number,
  max = Number.POSITIVE_INFINITY,
): readonly UnplacedCell[] {
  const counted = waitingCount > 0 ? tx(ctx, 'inbox.waiting_for_you_n', { n: waitingCount }) : null;
  const label = counted ?? tx(ctx, 'inbox.waiting_for_you');
  if (rows.length === 0 || !label) return [];
  const all = rows.length > max ? tx(ctx, 'common.all') : null;
  return [
    { kind: 'group', key: 'g:waiting', label },
    ...waitingCells(rows.slice(0, max)),
    ...(all ? [{ kind: 'all_requests', key: 'all-requests', label: all, target: approvalsListPath() } as const] : []),
  ];
}

function emptyCard(ctx: ViewContext, isApprovals: boolean): readonly UnplacedCell[] {
  const title = tx(ctx, isApprovals ? 'inbox.no_approvals_waiting' : 'inbox.nothing_here_yet');
  const body = tx(ctx, isApprovals ? 'inbox.when_someone_on_your_team_sends' : 'inbox.nothing_here_body');
  return title ? [{ kind: 'empty', key: 'empty', title, body, tone: isApprovals ? 'green' : 'stone' }] : [];
}

interface Counts {
  readonly approvals: number;
  readonly waitingCount: number;
  readonly posts?: number;
}

function chipsOf(
  ctx: ViewContext,
  items: readonly InboxItem[],
  { approvals, waitingCount, posts }: Counts,
  wanted: string,
): readonly InboxChip[] {
  const counts = new Map<string, number>();
  for (const { category } of items) counts.set(category, (counts.get(category) ?? 0) + 1);
  if (posts !== undefined) counts.set('announcements', posts);
  const offered: readonly (readonly [ChipId, number])[] = [
    ['all', approvals + items.length],
    ...(approvals > 0 || counts.has('approvals') ? [['approvals', waitingCount] as const] : []),
    ...CATEGORY_ORDER.filter((id) => counts.get(id)).map((id) => [id, counts.get(id) ?? 0] as const),
  ];
  const chosen = offered.some(([id]) => id === wanted) ? wanted : 'all';
  return offered.flatMap(([id, count]) => {
    const label = tx(ctx, CHIP_KEYS[id]);
    return label ? [{ id, label, count, selected: id === chosen }] : [];
  });
}

const written = new WeakMap<InboxItem, { for: readonly unknown[]; row: InboxRow | null }>();

/** The same row until something that it says changes, so that a list in view is not drawn anew for one new item. */
function rowOf(ctx: ViewContext, item: InboxItem, unread: boolean, served: ServedFeatures): InboxRow | null {
  const kept = written.get(item);
  if (kept?.for[0] === ctx && kept.for[1] === unread && kept.for[2] === served) return kept.row;
  const row = leftOutIfBroken('inbox', () => itemRow(ctx, item, unread, served));
  written.set(item, { for: [ctx, unread, served], row });
  return row;
}

interface Written {
  readonly item: InboxItem;
  readonly row: InboxRow;
}

const itemCell = ({ row }: Written): UnplacedCell => ({ kind: 'item', key: `item:${row.id}`, row });

function groupedCells(ctx: ViewContext, rows: readonly Written[]): readonly UnplacedCell[] {
  return TIME_GROUPS.flatMap((group) => {
    const members = rows.filter(({ item }) => groupAt(ctx.now, item.at) === group);
    const label = members.length > 0 ? tx(ctx, GROUP_KEY[group]) : null;
    return label ? underHeading({ kind: 'group', key: `g:${group}`, label }, members.map(itemCell)) : [];
  });
}

const underHeading = (heading: UnplacedCell, cells: readonly UnplacedCell[]) => [heading, ...cells];

/** It asks for a decision that is not the employee's: whoever may not see the request may not read of it either. */
function isForOthers({ kind, entity_ref: ref }: InboxItem, { variant }: InboxBootstrap): boolean {
  if (kind !== 'approval.waiting') return false;
  const type = splitRef(ref)?.type;
  return type !== undefined && isApprovalType(type) && !seesApprovals(variant, type);
}

const servedFor = lastValue(f3For);

/** Everything that the inbox shows. */
export function inboxVM(ctx: ViewContext, input: Input): InboxVM {
  const { data, approvals, inbox, outbox, readHere, company, limit = inbox.length } = input;
  const title = tx(ctx, 'common.inbox');
  const requests = mayApprove(data) ? waitingRows(ctx, approvals, latestByRef(outbox)) : [];
  const waiting = requests.filter((row) => row.waiting);
  const waitingCount = waiting.length;
  const firstRequests = waitingBlock(ctx, requests, waitingCount, WAITING_MAX);
  const shown = (cells: readonly UnplacedCell[], isApprovals = false) =>
    placeRows(cells.length > 0 ? cells : emptyCard(ctx, isApprovals));
  if (!inboxServed(data))
    return { title, chips: null, cells: shown(firstRequests), waitingCount, unreadIds: [], more: false };

  // a request that the list shows needs no notification beside it
  const refs = new Set(requests.map(({ ref }) => ref));
  const items = inbox.filter((item) => !(item.entity_ref && refs.has(item.entity_ref)) && !isForOthers(item, data));
  const chips = chipsOf(ctx, items, { approvals: requests.length, waitingCount, posts: company?.count }, input.chip);
  const chip = chips.find(({ selected }) => selected)?.id ?? 'all';
  if (chip === 'announcements' && company)
    return { title, chips, cells: company.cells, waitingCount, unreadIds: [], more: company.count > limit };
  const listed = chip === 'all' ? items : items.filter(({ category }) => category === chip);

  const queued = locallyRead(outbox);
  const isUnread = ({ id, read_at: readAt }: InboxItem) => readAt === null && !queued.has(id) && !readHere?.has(id);
  const served = servedFor(data, input.tapper);
  const rows = listed.slice(0, limit).flatMap((item): readonly Written[] => {
    const row = rowOf(ctx, item, isUnread(item), served);
    return row ? [{ item, row }] : [];
  });

  function approvalCells(): readonly UnplacedCell[] {
    const done = [...waitingCells(requests.filter((row) => !row.waiting)), ...rows.map(itemCell)];
    const label = done.length > 0 ? tx(ctx, 'inbox.done_group') : null;
    const heading: UnplacedCell | null = label ? { kind: 'group', key: 'g:done', label } : null;
    return [...waitingBlock(ctx, waiting, waitingCount), ...(heading ? underHeading(heading, done) : [])];
  }
  const cells =
    chip === 'approvals' ? approvalCells() : [...(chip === 'all' ? firstRequests : []), ...groupedCells(ctx, rows)];

  return {
    title,
    chips: requests.length + items.length + (company?.count ?? 0) > 0 ? chips : null,
    cells: shown(cells, chip === 'approvals'),
    waitingCount,
    unreadIds: listed.filter(isUnread).map(({ id }) => id),
    more: listed.length > limit,
  };
}
