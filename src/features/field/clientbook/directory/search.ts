/*
 * Searches the phone's client table by words or, without words, by the surroundings of a point.
 * Words go to the word index first, and the inside of names is scanned only if that fills less
 * than the limit. The rows then lose the excluded ids, become hits with a distance, and are
 * ordered by nearness, or by name when no point is given. The limit is applied last, after the
 * ordering.
 */
import { compareNames } from '@/core/format/compareNames';
import { metresBetween, type Point } from '@/core/format/metresBetween';
import type { Database, SqlValue } from '@/platform/db/port';

import { pointOf } from '../../base/distance';
import { nearestFirst } from '../nearestFirst';
import { foldForSearch } from '../searchFold';
import { scanSheets, type Sheets } from './foldScan';
import { CELL_ROW, cellOf, clientOfRow, type DirectoryClient, type DirectoryRow } from './table';

/** Of each query, in no order: ordering all bearers of a common name would not fit into a frame. */
const MOST_ROWS = 400;
/**
 * Further words are ignored, so a longer text is matched by its first six.
 */
const MOST_WORDS = 6;
/** The narrow side of a cell in Iraq. */
const CELL_M = 1800;

export interface SearchOptions {
  readonly near?: Point | null;
  /** A kind or a client type. */
  readonly kind?: string;
  /** Counts only for a search without words. */
  readonly radiusM?: number;
  /**
   * 30 when left out, and held between 1 and 200.
   */
  readonly limit?: number;
  readonly exclude?: readonly string[];
}

export type DirectoryHit = DirectoryClient & { readonly distance_m: number | null };

export interface Searchable {
  readonly db: Database;
  readonly hasWordIndex: boolean;
  readonly sheets: Sheets | null;
}

/**
 * `from` has to end inside a WHERE clause, since the kind is added with AND and its value is bound
 * last. SQLite takes a negative LIMIT as none.
 */
function select(db: Database, kind: string | undefined, from: string, values: readonly SqlValue[], most = -1) {
  const sql = `SELECT d.* FROM ${from} ${kind ? 'AND ? IN (d.kind, d.client_type)' : ''} LIMIT ${most}`;
  return db.all<DirectoryRow>(sql, kind ? [...values, kind] : values);
}

/**
 * The whole list travels as one JSON parameter, so its length does not change the SQL.
 */
const whereIn = (column: string) => `client_dir d WHERE d.${column} IN (SELECT value FROM json_each(?))`;

function byWords({ db, hasWordIndex, sheets }: Searchable, words: string[], limit: number, kind?: string) {
  // The words "ab" and "cd" become "ab"* AND "cd"*, which match beginnings of words. The quotes
  // keep a word such as NOT or OR from being read as an operator.
  const phrases = words.map((word) => `"${word}"*`).join(' AND ');
  // SQLite keeps the table order of a CROSS JOIN, so the index is read first and the clients are
  // looked up by rowid.
  const indexed = 'client_dir_fts f CROSS JOIN client_dir d ON d.rowid = f.rowid WHERE client_dir_fts MATCH ?';
  // the index reads "%" and "_" as blanks
  const beginning = hasWordIndex && !/[%_]/.test(phrases) ? select(db, kind, indexed, [phrases], MOST_ROWS) : [];
  if (beginning.length >= limit) return beginning;

  // instr compares signs literally, where LIKE would treat "%" and "_" as wildcards.
  const scanned = `client_dir d WHERE ${words.map(() => 'instr(d.fold, ?)').join(' AND ')}`;
  const inside =
    sheets && !kind // the sheets know no kinds
      ? select(db, kind, whereIn('rowid'), [JSON.stringify(scanSheets(sheets, words, MOST_ROWS))])
      : select(db, kind, scanned, words, MOST_ROWS);
  // The scan also finds the names that the index gave, and each client may appear only once.
  const known = new Set(beginning.map(({ id }) => id));
  return [...beginning, ...inside.filter(({ id }) => !known.has(id))];
}

function around(db: Database, { lat, lng }: Point, radiusM: number, kind?: string) {
  // 3000 m over cells of 1800 m gives a span of 2, so 5 by 5 = 25 cells are read. The square
  // reaches beyond the circle, and `search` cuts off the rest by distance.
  const span = Math.max(1, Math.ceil(radiusM / CELL_M));
  const steps = Array.from({ length: 2 * span + 1 }, (_, at) => at - span);
  const cells = steps.flatMap((north) => steps.map((east) => cellOf(lat, lng) + north * CELL_ROW + east));
  return select(db, kind, whereIn('cell'), [JSON.stringify(cells)]);
}

/** Names in which a word begins with `first`, then the others. */
function byName(first: string): (a: DirectoryRow, b: DirectoryRow) => number {
  const compare = compareNames('ar');
  const rank = ({ fold }: DirectoryRow) => (fold.startsWith(first) || fold.includes(` ${first}`) ? 0 : 1);
  return (a, b) => rank(a) - rank(b) || compare(a.arabic_name || a.name, b.arabic_name || b.name);
}

export function search(source: Searchable, text: string, options: SearchOptions): DirectoryHit[] {
  const { near, kind, radiusM = 3000 } = options;
  const limit = Math.min(200, Math.max(1, options.limit ?? 30));
  const excluded = new Set(options.exclude);
  const words = foldForSearch(text).split(' ').filter(Boolean).slice(0, MOST_WORDS);
  const [first] = words;
  // a text of nothing but signs asks for something, and everybody around is not that
  if (!first && (!near || text.trim())) return [];

  // The cast holds because a search with neither words nor a point has returned above.
  const found = first ? byWords(source, words, limit, kind) : around(source.db, near as Point, radiusM, kind);
  const rows = found.filter(({ id }) => !excluded.has(id));
  const hitOf = (row: DirectoryRow): DirectoryHit => {
    const pin = pointOf(row);
    return Object.assign(clientOfRow(row), { distance_m: near && pin ? Math.round(metresBetween(near, pin)) : null });
  };
  // With no distance to sort by, the rows are ordered and cut first, and only those that remain
  // are turned into hits.
  if (!near)
    return rows
      .toSorted(byName(first ?? ''))
      .slice(0, limit)
      .map(hitOf);
  // Every row needs its distance before the sort. With words the radius does not count, and a
  // client without a pin stays in; without words it is dropped.
  return rows
    .map(hitOf)
    .filter(({ distance_m: metres }) => first || (metres !== null && metres <= radiusM))
    .toSorted(nearestFirst)
    .slice(0, limit);
}
