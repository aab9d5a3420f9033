export interface Item {
  readonly id: string;
  readonly version: number;
  readonly updated_at: string;
  readonly data: Readonly<Record<string, unknown>>;
}

export interface SyncPage {
  readonly items: readonly Item[];
  readonly tombstones: readonly { readonly id: string }[];
  readonly next_cursor: string;
  readonly has_more: boolean;
  readonly epoch: number;
}

/** Stands for every employee where a reader is asked for. */
export const EVERYONE = '*';

/** A row without an item is a tombstone. */
interface Row {
  readonly id: string;
  readonly seq: number;
  readonly item: Item | null;
}

/**
 * Where a phone stands in a collection. The first pull lists newest first, so that one page already fills a screen;
 * after that the phone follows the changes since the moment when the list began.
 */
type Cursor =
  | { readonly listing: true; readonly top: number; readonly below: number }
  | { readonly listing: false; readonly after: number };

export type Collections = ReturnType<typeof createCollections>;

export function createCollections(now: () => number, firstEpoch: number) {
  /** By collection and reader; a changed row moves to the end, so each shelf is in order of change. */
  const shelves = new Map<string, Map<string, Row>>();
  const epochs = new Map<string, number>();
  const planned: { collection: string; pages: number }[] = [];
  let seq = 0;

  const epochOf = (collection: string) => epochs.get(collection) ?? firstEpoch;
  const shelfOf = (collection: string, reader: string) => shelves.get(`${collection}/${reader}`);

  function write(collection: string, reader: string, id: string, item: Item | null): void {
    const key = `${collection}/${reader}`;
    const shelf = shelves.get(key) ?? new Map<string, Row>();
    shelves.set(key, shelf);
    shelf.delete(id);
    shelf.set(id, { id, seq: ++seq, item });
  }

  function get(collection: string, reader: string, id: string): Item | null {
    return (shelfOf(collection, reader)?.get(id) ?? shelfOf(collection, EVERYONE)?.get(id))?.item ?? null;
  }

  function put(
    collection: string,
    reader: string,
    id: string,
    data: Item['data'],
    { version, at = now() }: { readonly version?: number; readonly at?: number } = {},
  ): Item {
    const before = shelfOf(collection, reader)?.get(id)?.item?.version ?? 0;
    const item = { id, version: version ?? before + 1, updated_at: new Date(at).toISOString(), data };
    write(collection, reader, id, item);
    return item;
  }

  function remove(collection: string, reader: string, id: string): boolean {
    const known = Boolean(shelfOf(collection, reader)?.get(id)?.item);
    if (known) write(collection, reader, id, null);
    return known;
  }

  function rowsFor(collection: string, reader: string): readonly Row[] {
    const own = [...(shelfOf(collection, reader)?.values() ?? [])];
    const common = [...(shelfOf(collection, EVERYONE)?.values() ?? [])];
    if (own.length === 0) return common;
    return common.length === 0 ? own : [...own, ...common].toSorted((a, b) => a.seq - b.seq);
  }

  function list(collection: string, reader: string): readonly Item[] {
    return rowsFor(collection, reader).flatMap((row) => row.item ?? []);
  }

  /** After seeding: the order of change follows the items' own times. */
  function settle(): void {
    const all = [...shelves.values()].flatMap((shelf) => [...shelf.values()].map((row) => ({ shelf, row })));
    const time = ({ row }: { readonly row: Row }) => row.item?.updated_at ?? '';
    for (const { shelf, row } of all.toSorted((a, b) => time(a).localeCompare(time(b)))) {
      shelf.delete(row.id);
      shelf.set(row.id, { ...row, seq: ++seq });
    }
  }

  /** The collection starts again under a new epoch, at once or after some more pages. */
  function changeEpoch(collection: string, afterPages = 0): void {
    if (afterPages > 0) planned.push({ collection, pages: afterPages });
    else epochs.set(collection, epochOf(collection) + 1);
  }

  function passPlannedEpochs(collection: string): void {
    for (const plan of planned.filter((each) => each.collection === collection)) {
      if (plan.pages-- > 0) continue;
      planned.splice(planned.indexOf(plan), 1);
      changeEpoch(collection);
    }
  }

  function page(collection: string, reader: string, since: string, limit: number): SyncPage {
    passPlannedEpochs(collection);
    const epoch = epochOf(collection);
    const cursor = readCursor(since, epoch) ?? { listing: true, top: seq, below: seq + 1 };
    const rows = rowsFor(collection, reader);
    const top = cursor.listing ? cursor.top : cursor.after;
    const waiting = cursor.listing
      ? rows.filter((row) => row.item && row.seq <= top && row.seq < cursor.below).toReversed()
      : rows.filter((row) => row.seq > top);
    const taken = waiting.slice(0, limit);
    const last = taken.at(-1)?.seq ?? top;
    const more = waiting.length > taken.length;
    const next: Cursor = !cursor.listing
      ? { listing: false, after: last }
      : more
        ? { listing: true, top, below: last }
        : { listing: false, after: top };
    return {
      items: taken.flatMap((row) => row.item ?? []),
      tombstones: taken.filter((row) => !row.item).map(({ id }) => ({ id })),
      next_cursor: writeCursor(next, epoch),
      has_more: more || (cursor.listing && rows.some((row) => row.seq > top)),
      epoch,
    };
  }

  return { get, put, remove, list, page, settle, changeEpoch, epochOf };
}

function writeCursor(cursor: Cursor, epoch: number): string {
  return cursor.listing ? `${epoch}.l.${cursor.top}.${cursor.below}` : `${epoch}.c.${cursor.after}`;
}

/** Nothing for an empty or strange cursor and for one of an earlier epoch: the phone starts again. */
function readCursor(text: string, epoch: number): Cursor | undefined {
  const [, given, kind, first, second] = /^(\d+)\.([lc])\.(\d+)(?:\.(\d+))?$/.exec(text) ?? [];
  if (Number(given) !== epoch) return undefined;
  return kind === 'l'
    ? { listing: true, top: Number(first), below: Number(second) }
    : { listing: false, after: Number(first) };
}
