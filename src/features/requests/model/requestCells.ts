import { tx, type ViewContext } from '@/core/format/viewContext';

import type { PickerGroup, PickerRow } from '../requestPicker';
import type { RqBlocks, RqRow } from '../rqRows';
import type { LeaveListRow } from './leaveVM';
import type { MyRequestsView } from './myRequestsVM';
import type { MyRequestRow } from './requestViews';

interface InCard {
  readonly key: string;
  /** The ends of a run of rows that is drawn as one card. */
  readonly first: boolean;
  readonly last: boolean;
}

export type ServicesCell =
  | { readonly kind: 'title'; readonly key: string; readonly title: string }
  | (InCard & { readonly kind: 'history'; readonly row: LeaveListRow })
  | (InCard & { readonly kind: 'request'; readonly row: MyRequestRow })
  | (InCard & { readonly kind: 'rq'; readonly row: RqRow })
  | (InCard & { readonly kind: 'new'; readonly row: PickerRow });

type Entry =
  | { readonly kind: 'request'; readonly key: string; readonly row: MyRequestRow }
  | { readonly kind: 'rq'; readonly key: string; readonly row: RqRow }
  | { readonly kind: 'new'; readonly key: string; readonly row: PickerGroup['rows'][number] };

const own = (row: MyRequestRow) => ({ kind: 'request', key: row.key, row }) as const;
const ofOwner = (row: RqRow) => ({ kind: 'rq', key: row.key, row }) as const;

/** A heading and the rows below it, in one card. */
function card(key: string, title: string | null, entries: readonly Entry[]): ServicesCell[] {
  if (!title || entries.length === 0) return [];
  const last = entries.length - 1;
  const cells = entries.map((entry, at) => Object.assign({ first: at === 0, last: at === last }, entry));
  return [{ kind: 'title', key, title }, ...cells];
}

/** A bonus change is filed with HR and decided by the owner, so it comes from both sides. */
const isSame = (mine: MyRequestRow, { key }: RqRow): boolean => key === `rq:m:bonus:${mine.id}`;

type Groups = Pick<MyRequestsView, 'groups'>;

function split({ groups }: Groups, { waiting, done }: RqBlocks) {
  const rowsOf = (wanted: MyRequestRow['group']) => groups.find(({ group }) => group === wanted)?.rows ?? [];
  const [attention, progress, finished] = [rowsOf('attention'), rowsOf('progress'), rowsOf('finished')];
  // while it waits the employee's own can be withdrawn; once decided the other one has the paper
  const atOwner = waiting.filter((row) => !progress.some((mine) => isSame(mine, row)));
  const over = finished.filter((mine) => !done.some((row) => isSame(mine, row)));
  return { attention, progress, finished, atOwner, over };
}

/** How many rows the owner's kinds add to the list: the figures above it count them too. */
export function addedRows(vm: Groups, blocks: RqBlocks): { progress: number; finished: number } {
  const { atOwner, over, finished } = split(vm, blocks);
  return { progress: atOwner.length, finished: blocks.done.length + over.length - finished.length };
}

/** Both kinds of requests in one list. What else can be asked for stands above the finished ones, which have no end. */
export function requestCells(
  ctx: ViewContext,
  vm: Groups,
  blocks: RqBlocks,
  offers: readonly PickerGroup[],
): ServicesCell[] {
  const { decision, done } = blocks;
  const { attention, progress, atOwner, over } = split(vm, blocks);
  return [
    ...card('decision', tx(ctx, 'requests.to_decide'), decision.map(ofOwner)),
    ...card('attention', tx(ctx, 'common.needs_you'), attention.map(own)),
    ...card('progress', tx(ctx, 'services.in_progress'), [...progress.map(own), ...atOwner.map(ofOwner)]),
    ...offers.flatMap(({ key, title, rows }) =>
      card(
        `new:${key}`,
        title,
        rows.map((row) => ({ kind: 'new', key: `new:${row.key}`, row })),
      ),
    ),
    ...card(
      'finished',
      tx(ctx, 'services.finished'),
      [...over.map(own), ...done.map(ofOwner)].toSorted((a, b) => b.row.sortAt - a.row.sortAt),
    ),
  ];
}
