import type { JsonRecord } from '@/core/feature/parse';

/** The named members of a record, each through the same reader. */
export function membersOf<Name extends string, Value>(
  record: JsonRecord,
  read: (value: unknown) => Value,
  names: readonly Name[],
): Readonly<Record<Name, Value>> {
  const members = {} as Record<Name, Value>;
  for (const name of names) members[name] = read(record[name]);
  return members;
}
