/*
 * Flattens a board's view into one list of typed, keyed items in the order they are drawn, from
 * the note and the total down to the footer. The total is always there; the other parts add
 * nothing when they are null or empty. Each supervisor group gives its header and, while open, its
 * children right behind it.
 */
import type { BoardGroup, BoardRow } from './boardRow';
import type { ActionId, BoardView } from './boardVM';

/**
 * Marks the two ends of a block. All groups with their open children form a single block, so only
 * one header is first and only one item is last.
 */
interface Place {
  readonly key: string;
  readonly first: boolean;
  readonly last: boolean;
}

/** What the board's list draws. */
export type BoardItem =
  | { readonly type: 'total'; readonly key: string; readonly total: BoardView['total'] }
  | { readonly type: 'actions'; readonly key: string; readonly actions: readonly { id: ActionId; label: string }[] }
  | { readonly type: 'pending'; readonly key: string; readonly pending: NonNullable<BoardView['pending']> }
  | { readonly type: 'ways'; readonly key: string; readonly ways: BoardView['ways'] }
  | { readonly type: 'title' | 'line'; readonly key: string; readonly text: string }
  | (Place & { readonly type: 'row'; readonly row: BoardRow; readonly inGroup: boolean })
  | (Place & { readonly type: 'group'; readonly group: BoardGroup; readonly isOpen: boolean });

/**
 * A null or empty text gives no item, so callers can spread the result without a check.
 */
const text = (type: 'title' | 'line', key: string, words: string | null): BoardItem[] =>
  words ? [{ type, key, text: words }] : [];

const rowsOf = (list: string, rows: readonly BoardRow[]): BoardItem[] =>
  rows.map((row, at) => ({
    type: 'row',
    // a leader may stand in two lists, and "none" in two groups
    key: `${list}/${row.key}`,
    row,
    inGroup: false,
    first: at === 0,
    last: at === rows.length - 1,
  }));

/** The board as one flat list. `isOpen` tells of a group that the user has opened or closed. */
export function boardItems(view: BoardView, isOpen: (group: BoardGroup) => boolean): readonly BoardItem[] {
  const groups = view.groups ?? [];
  const grouped = groups.flatMap((group, at): BoardItem[] => {
    const open = isOpen(group);
    const isLast = at === groups.length - 1;
    const children = open ? group.children : [];
    // The header ends the block only if nothing follows it. With two groups, the second open on
    // three children, the third child is last and the header is not; closed, the header is last
    // itself.
    const head = { key: group.key, group, isOpen: open, first: at === 0, last: isLast && children.length === 0 };
    const rows = children.map((row, place): BoardItem => {
      // Children of earlier groups are never last, since another header follows them.
      const last = isLast && place === children.length - 1;
      return { type: 'row', key: `${group.key}/${row.key}`, row, inGroup: true, first: false, last };
    });
    return [{ type: 'group' as const, ...head } as BoardItem].concat(rows);
  });
  return [
    ...text('line', 'note', view.note),
    { type: 'total', key: 'total', total: view.total },
    ...(view.pending ? [{ type: 'pending', key: 'pending', pending: view.pending } as const] : []),
    ...(view.actions.length > 0 ? [{ type: 'actions', key: 'actions', actions: view.actions } as const] : []),
    ...(view.ways.length > 0 ? [{ type: 'ways', key: 'ways', ways: view.ways } as const] : []),
    ...text('line', 'empty', view.empty),
    ...text('title', 'leaders_title', view.leadersTitle),
    ...rowsOf('leaders', view.leaders),
    ...grouped,
    ...text('title', 'reps_title', view.repsTitle),
    ...rowsOf('reps', view.reps),
    ...text('line', 'footer', view.footer),
  ];
}
