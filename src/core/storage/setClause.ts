import type { SqlValue } from '@/platform/db/port';

/** The columns of an UPDATE and their values, for the fields that are given; null is a value. */
export function setClause(fields: Readonly<Record<string, SqlValue | undefined>>): { sql: string; values: SqlValue[] } {
  const given = Object.entries(fields).filter((entry): entry is [string, SqlValue] => entry[1] !== undefined);
  return { sql: given.map(([name]) => `${name} = ?`).join(', '), values: given.map(([, value]) => value) };
}
