import { randomUUID } from 'node:crypto';

import { type Ask, type Json, type State, perState } from '../area';
import { refuse } from '../http/refuse';
import type { Person } from '../people';

export type Row = Readonly<Record<string, unknown>>;

export interface Table {
  rows: readonly Row[];
  /** Who may see a row; every signed-in employee if not said. */
  readonly shows?: (row: Row, person: Person) => boolean;
}

/** The tables behind /rest/v1; an area adds its own while seeding. */
export const tablesOf = perState(() => new Map<string, Table>());

export function tableOf(state: State, name: string): Table {
  return tablesOf(state).get(name) ?? refuse(404, 'unknown_table', { name });
}

/** Query members that steer the answer; every other one is a filter on a column. */
const STEERING = new Set(['select', 'order', 'limit', 'offset', 'on_conflict', 'columns']);

/** A column's value as a query writes it. */
const cellOf = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value ?? null));
const isEmpty = (cell: string) => cell === 'null';

function compare(a: string, b: string): number {
  const difference = Number(a) - Number(b);
  return Number.isNaN(difference) ? a.localeCompare(b) : difference;
}

const TESTS: Readonly<Record<string, (cell: string, wanted: string) => boolean>> = {
  eq: (cell, wanted) => !isEmpty(cell) && cell === wanted,
  neq: (cell, wanted) => !isEmpty(cell) && cell !== wanted,
  gt: (cell, wanted) => compare(cell, wanted) > 0,
  gte: (cell, wanted) => compare(cell, wanted) >= 0,
  lt: (cell, wanted) => compare(cell, wanted) < 0,
  lte: (cell, wanted) => compare(cell, wanted) <= 0,
  is: (cell, wanted) => cell === wanted,
  in: (cell, wanted) => wanted.slice(1, -1).split(',').includes(cell),
  ilike: (cell, wanted) => cell.toLowerCase().includes(wanted.replaceAll(/[*%]/g, '').toLowerCase()),
};

/** The test that a query like `status=eq.open&day=gte.2026-03-01` stands for. */
export function filterOf(query: URLSearchParams): (row: Row) => boolean {
  const filters = [...query].filter(([column]) => !STEERING.has(column));
  const tests = filters.map(([column, text]) => {
    const [, not, operator = '', wanted = ''] = /^(not\.)?(\w+)\.(.*)$/s.exec(text) ?? [];
    const test = TESTS[operator] ?? refuse(400, 'unknown_filter', { column, text });
    return (row: Row) => test(cellOf(row[column]), wanted) !== Boolean(not);
  });
  return (row) => tests.every((test) => test(row));
}

/** Sorts by `order=day.desc,name`. */
export function sorted(rows: readonly Row[], order: string): readonly Row[] {
  const terms = order.split(',').filter(Boolean);
  return rows.toSorted((a, b) => {
    for (const term of terms) {
      const [column = '', direction] = term.split('.');
      const difference = compare(cellOf(a[column]), cellOf(b[column]));
      if (difference) return direction === 'desc' ? -difference : difference;
    }
    return 0;
  });
}

/** Adds rows; with "merge-duplicates" a row that has the same key columns as a known one changes that one. */
export function insert(table: Table, { json, query, headers, state }: Ask): readonly Row[] {
  const keys = (query.get('on_conflict') ?? 'id').split(',');
  const merges = headers['prefer']?.includes('merge-duplicates');
  const created_at = new Date(state.now()).toISOString();

  function store(row: Json): Row {
    const twin = table.rows.find((known) => keys.every((key) => row[key] !== undefined && known[key] === row[key]));
    if (twin && !merges) refuse(409, 'duplicate_key');
    const stored = twin ? { ...twin, ...row } : { id: randomUUID(), created_at, ...row };
    table.rows = [...table.rows.filter((known) => known !== twin), stored];
    return stored;
  }
  return (Array.isArray(json) ? (json as readonly Json[]) : [json as Json]).map(store);
}
