/*
 * Turns what the user types into a debounced search that runs through the query cache. Each text
 * and kind pair has its own cache entry, and the previous hits stay as placeholders while the next
 * ones load.
 */
import { keepPreviousData } from '@tanstack/react-query';

import { type JsonRecord, membersOf, textOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { withQuery } from '@/core/net/paths';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';

import { crmBff } from '../../base/crmBff';
import { itemsOf } from '../../base/itemsOf';

export const SEARCH_MIN_CHARS = 2;

const searchPath = (q: string, kind?: string): string => withQuery('/field/client-search', { q, kind });

/**
 * A row without an id gives null, and a missing name becomes an empty string.
 */
function hitOf(row: JsonRecord) {
  const { client_id: id, name, ...rest } = membersOf(row, textOf, ['client_id', 'name', 'speciality', 'area']);
  return id ? { id, name: name ?? '', closed: row['closed'] === true, ...rest } : null;
}

/** Searches all clients, online only. */
export function useClientSearch(typed: string, kind?: string) {
  // Trimming comes first, so added outer spaces neither change the key nor count towards the
  // minimum length.
  const text = useDebouncedValue(typed.trim(), 180);
  return useQueryRead({
    queryKey: ['field-client-search', kind ?? 'all', text],
    queryFn: async () => itemsOf(await crmBff(searchPath(text, kind)), hitOf),
    enabled: text.length >= SEARCH_MIN_CHARS,
    placeholderData: keepPreviousData,
    staleTime: 300_000,
    meta: { persist: false },
  });
}
