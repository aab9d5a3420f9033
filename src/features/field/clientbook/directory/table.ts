import { orElse } from '@/core/async/quietly';
import { numberOf, textOf } from '@/core/feature/parse';
import type { Database, SqlValue } from '@/platform/db/port';

import { DEFAULT_GEOFENCE_M } from '../../base/distance';
import { foldForSearch } from '../searchFold';

export interface DirectoryRow {
  readonly id: string;
  readonly name: string;
  readonly arabic_name: string | null;
  readonly kind: string | null;
  readonly client_type: string | null;
  readonly speciality: string | null;
  readonly area: string | null;
  readonly lat: number | null;
  readonly lng: number | null;
  readonly cls: string | null;
  readonly gf: number | null;
  readonly fold: string;
}

/** A client of the company, the employee's own or not. */
export interface DirectoryClient extends Omit<DirectoryRow, 'cls' | 'gf' | 'fold'> {
  readonly class: string | null;
  readonly geofence_m: number;
}

export const clientOfRow = (row: DirectoryRow): DirectoryClient => ({
  id: row.id,
  name: row.name,
  arabic_name: row.arabic_name,
  kind: row.kind,
  client_type: row.client_type,
  speciality: row.speciality,
  area: row.area,
  lat: row.lat,
  lng: row.lng,
  class: row.cls,
  geofence_m: Math.max(DEFAULT_GEOFENCE_M, row.gf ?? 0),
});

const CELLS_A_DEGREE = 50;
/** What one step to the north adds to a cell's number. */
export const CELL_ROW = 100_000;

/** The square of about two kilometres in which a pin lies; -1 without one. */
export function cellOf(lat: number | null | undefined, lng: number | null | undefined): number {
  const [north, east] = [numberOf(lat), numberOf(lng)];
  if (north === null || east === null) return -1;
  return Math.floor(north * CELLS_A_DEGREE) * CELL_ROW + Math.floor(east * CELLS_A_DEGREE);
}

const TABLE = `
  CREATE TABLE IF NOT EXISTS client_dir (
    id TEXT PRIMARY KEY NOT NULL,
    name TEXT NOT NULL,
    arabic_name TEXT,
    kind TEXT,
    client_type TEXT,
    speciality TEXT,
    area TEXT,
    lat REAL,
    lng REAL,
    cls TEXT,
    gf INTEGER,
    cell INTEGER NOT NULL,
    fold TEXT NOT NULL
  );
  CREATE INDEX IF NOT EXISTS client_dir_cell ON client_dir (cell);`;

const INDEX_NEW = 'INSERT INTO client_dir_fts (rowid, fold) VALUES (new.rowid, new.fold);';
const FORGET_OLD = `INSERT INTO client_dir_fts (client_dir_fts, rowid, fold) VALUES ('delete', old.rowid, old.fold);`;
const WORD_INDEX = `
  CREATE VIRTUAL TABLE IF NOT EXISTS client_dir_fts USING fts5(
    fold, content = 'client_dir', content_rowid = 'rowid', tokenize = 'unicode61 remove_diacritics 2'
  );
  CREATE TRIGGER IF NOT EXISTS client_dir_ai AFTER INSERT ON client_dir BEGIN ${INDEX_NEW} END;
  CREATE TRIGGER IF NOT EXISTS client_dir_ad AFTER DELETE ON client_dir BEGIN ${FORGET_OLD} END;
  CREATE TRIGGER IF NOT EXISTS client_dir_au AFTER UPDATE OF fold ON client_dir BEGIN ${FORGET_OLD} ${INDEX_NEW} END;`;

/** Not a migration: a plain database must never hold it. Answers whether the index of words can be used. */
export function ensureSchema(db: Database): boolean {
  db.exec(TABLE);
  return orElse(() => (db.exec(WORD_INDEX), true), false);
}

const COLUMNS = [
  'name',
  'arabic_name',
  'kind',
  'client_type',
  'speciality',
  'area',
  'lat',
  'lng',
  'cls',
  'gf',
  'cell',
  'fold',
];

/** A row as the server sends it: the id, and the columns up to `gf`. */
function valuesOf(row: unknown): SqlValue[] | null {
  if (!Array.isArray(row)) return null;
  const [id, name = null, arabicName = null, kind = null, type = null, speciality = null, area = null] =
    row.map(textOf);
  const [lat, lng, cls, gf] = [numberOf(row[7]), numberOf(row[8]), textOf(row[9]), numberOf(row[10])];
  if (!id) return null;
  const derived = [gf ?? DEFAULT_GEOFENCE_M, cellOf(lat, lng), foldForSearch(name, arabicName)];
  return [id, name ?? '', arabicName, kind, type, speciality, area, lat, lng, cls, ...derived];
}

/** Never `OR REPLACE`: it fires no delete trigger, and the index would keep the old words. */
export function upsertRows(db: Database, rows: readonly unknown[]): void {
  const values = rows.map(valuesOf).filter((row) => row !== null);
  if (values.length === 0) return;
  const marks = `(?${',?'.repeat(COLUMNS.length)})`;
  db.run(
    `INSERT INTO client_dir (id, ${COLUMNS.join(', ')}) VALUES ${values.map(() => marks).join(',')}
     ON CONFLICT (id) DO UPDATE SET ${COLUMNS.map((column) => `${column} = excluded.${column}`).join(', ')}`,
    values.flat(),
  );
}

export function deleteRows(db: Database, ids: readonly unknown[]): void {
  db.run('DELETE FROM client_dir WHERE id IN (SELECT value FROM json_each(?))', [JSON.stringify(ids)]);
}
