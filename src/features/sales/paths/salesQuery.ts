import { withQuery } from '@/core/net/paths';

export type Query = Readonly<Record<string, string | number | boolean | null | undefined>>;

/** Sorted and without empty values: a path is the key of its stored answer, so one question must have one path. */
export const withSortedQuery = (path: string, query: Query = {}): string =>
  withQuery(
    path,
    Object.fromEntries(
      Object.entries(query)
        .filter(([, value]) => value !== '')
        .toSorted(([a], [b]) => (a < b ? -1 : 1)),
    ),
  );
