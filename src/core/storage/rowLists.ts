import { perDatabase } from './perDatabase';

/** More changed rows than this are read faster as part of the whole list. */
const FEW = 200;

interface Source<Row> {
  readAll(list: string, owner: string): Row[];
  /** Those of the rows that still exist. */
  readSome(list: string, owner: string, ids: readonly string[]): Row[];
  compare(a: Row, b: Row): number;
  /** Another object when the lists in memory may be wrong. */
  databaseState(): object;
}

/** The place of a row in a list that is in order. */
function placeOf<Row>(row: Row, rows: readonly Row[], compare: (a: Row, b: Row) => number): number {
  let place = 0;
  let end = rows.length;
  while (place < end) {
    const middle = (place + end) >> 1;
    if (compare(rows[middle]!, row) < 0) place = middle + 1;
    else end = middle;
  }
  return place;
}

/**
 * One owner's lists as they were last read. Until something is written, reading gives the same array, so screens can
 * compare by identity; after a small write only the changed rows are read again.
 */
export function createRowLists<Row extends { readonly id: string }>(source: Source<Row>) {
  /** `changed`: ids written since the rows were read; null when it may be any. */
  const memory = perDatabase(source.databaseState, () => ({
    owner: '',
    lists: new Map<string, { rows: readonly Row[]; changed: Set<string> | null }>(),
  }));

  function listsOf(owner: string) {
    const held = memory();
    if (held.owner !== owner) held.lists.clear();
    held.owner = owner;
    return held.lists;
  }

  function rowsAfter(rows: readonly Row[], changed: Set<string>, list: string, owner: string): readonly Row[] {
    const next = rows.filter(({ id }) => !changed.has(id));
    for (const row of source.readSome(list, owner, [...changed])) {
      next.splice(placeOf(row, next, source.compare), 0, row);
    }
    return next;
  }

  return {
    read(list: string, owner: string): readonly Row[] {
      const known = listsOf(owner).get(list);
      const ids = known?.changed;
      if (known && ids?.size === 0) return known.rows;
      const rows =
        known && ids && ids.size <= FEW ? rowsAfter(known.rows, ids, list, owner) : source.readAll(list, owner);
      listsOf(owner).set(list, { rows, changed: new Set() }); // the first read has opened the database
      return rows;
    },
    /** Called after every write. Without ids, anything in the list may have changed. */
    changed(list: string, ids: readonly string[] | null): void {
      const known = memory().lists.get(list);
      if (!known) return;
      if (ids) for (const id of ids) known.changed?.add(id);
      else known.changed = null;
    },
  };
}
