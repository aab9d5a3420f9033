import { randomUUID } from 'node:crypto';

import type { Ask } from '../area';
import { refuse } from '../http/refuse';
import type { Person } from '../people';
import { cellOf } from './cells';
import { filterOf } from './filters';
import { type Row, type Table, shownRows } from './tables';

/** Planned first and applied together, so that one refused row leaves the table as it was. */
export interface Write {
  readonly row: Row | null;
  readonly before: Row | null;
}
export type Plan = (table: Table, ask: Ask, person: Person) => readonly Write[];

const denied = (what: string) => refuse(403, '42501', {}, what);

function mustOwn(table: Table, row: Row, person: Person): void {
  if (!table.mayWrite?.(row, person)) denied('new row violates row-level security policy');
}

/** Null equals nothing, so a row with an empty key has no twin. */
const twinOf = (row: Row, rows: readonly Row[], key: string) =>
  rows.find((other) => key.split(',').every((name) => cellOf(row, name) !== null && other[name] === row[name]));

const keysOf = ({ unique = [] }: Table) => ['id', ...unique];
const inOrder = (key: string) => key.split(',').toSorted().join();

function rowsAfter(rows: readonly Row[], { row, before }: Write): readonly Row[] {
  if (before) return rows.map((known) => (known === before ? row : known)).filter((known) => known !== null);
  return row ? [...rows, row] : rows;
}

function mustBeUnique(table: Table, rows: readonly Row[], row: Row, before: Row | null): void {
  const others = rows.filter((known) => known !== before);
  const key = keysOf(table).find((each) => twinOf(row, others, each));
  if (key) refuse(409, '23505', {}, `duplicate key value violates unique constraint (${key})`);
}

/** With "merge-duplicates" a row with the key of a known one changes that one; with "ignore-duplicates" it is left out. */
export const planInsert: Plan = (table, { json, query, headers, state }, person) => {
  const given: readonly unknown[] = Array.isArray(json) ? json : [json];
  if (given.some((row) => typeof row !== 'object' || row === null))
    refuse(400, 'PGRST102', {}, 'Empty or invalid json');
  const [, resolution] = /resolution=(merge|ignore)-duplicates/.exec(headers['prefer'] ?? '') ?? [];
  const key = query.get('on_conflict') ?? 'id';
  if (resolution && !keysOf(table).map(inOrder).includes(inOrder(key)))
    refuse(400, '42P10', {}, 'there is no unique constraint matching the ON CONFLICT specification');
  const created_at = new Date(state.now()).toISOString();
  let { rows } = table;

  return (given as readonly Row[]).flatMap((sent) => {
    const fresh = { id: randomUUID(), created_at, ...table.defaults?.(person), ...sent };
    mustOwn(table, fresh, person);
    const before = (resolution ? twinOf(fresh, rows, key) : null) ?? null;
    if (before && resolution === 'ignore') return [];
    const row = before ? { ...before, ...sent } : fresh;
    if (before) for (const each of [before, row]) mustOwn(table, each, person);
    mustBeUnique(table, rows, row, before);
    rows = rowsAfter(rows, { row, before });
    return { row, before };
  });
};

/** A row that is hidden, or somebody else's to write, is passed over without a word. */
export const planDelete: Plan = (table, { query }, person) =>
  shownRows(table, person)
    .filter(filterOf(query))
    .filter((row) => table.mayWrite?.(row, person))
    .map((before) => ({ row: null, before }));

export const planUpdate: Plan = (table, ask, person) => {
  const closed = Object.keys(ask.body).find((name) => table.writable?.includes(name) === false);
  if (closed) denied(`permission denied for column ${closed}`);
  const known = { ...table }; // a view makes other objects at every read
  let { rows } = known;
  return planDelete(known, ask, person).map(({ before }) => {
    const row = { ...before, ...ask.body };
    mustOwn(table, row, person);
    mustBeUnique(table, rows, row, before);
    rows = rowsAfter(rows, { row, before });
    return { row, before };
  });
};

export function applyWrites(table: Table, writes: readonly Write[], person: Person): void {
  for (const write of writes) {
    if (table.save) table.save(write.row, write.before, person);
    else table.rows = rowsAfter(table.rows, write);
  }
}
