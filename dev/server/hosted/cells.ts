import type { Row } from './tables';

const memberOf = (value: unknown, name: string): unknown =>
  typeof value === 'object' && value !== null && Object.hasOwn(value, name) ? (value as Row)[name] : null;

/** A column, or a member inside one: `metadata->>source`. What is missing is null. */
export const cellOf = (row: Row, column: string): unknown =>
  column.split(/->>?/).reduce<unknown>(memberOf, row) ?? null;

export const cellText = (cell: unknown): string => (typeof cell === 'string' ? cell : JSON.stringify(cell));

const TIME = /^\d{4}-\d\d-\d\d(T\d\d:\d\d[\d:.]*(Z|[+-]\d\d:\d\d)?)?$/;

/** A time without a zone is UTC, as on the database. */
function instantOf(text: string): number {
  const [whole, clock, zone] = TIME.exec(text) ?? [];
  return whole ? Date.parse(clock && !zone ? `${whole}Z` : whole) : Number.NaN;
}

/** The cell's own kind decides how the two compare. Neither is null. */
export function compareCells(cell: unknown, other: unknown): number {
  if (typeof cell === 'number') return cell - Number(other);
  const [a, b] = [cellText(cell), cellText(other)];
  if (a === b) return 0;
  const apart = instantOf(a) - instantOf(b);
  return Number.isNaN(apart) ? a.localeCompare(b, 'en') : apart;
}

/** Sorts by `day.desc.nullslast,name`. Unless told otherwise, null is the greatest value. */
export function sorted(rows: readonly Row[], order: string | null): readonly Row[] {
  if (!order) return rows;
  const terms = order.split(',').map((term) => {
    const [column = '', ...words] = term.split('.');
    const sign = words.includes('desc') ? -1 : 1;
    const nullsFirst = words.includes('nullsfirst') || (sign < 0 && !words.includes('nullslast'));
    return (one: Row, other: Row) => {
      const [a, b] = [cellOf(one, column), cellOf(other, column)];
      if (a !== null && b !== null) return sign * compareCells(a, b);
      return (Number(a === null) - Number(b === null)) * (nullsFirst ? -1 : 1);
    };
  });
  return rows.toSorted((a, b) => terms.reduce((found, term) => found || term(a, b), 0));
}
