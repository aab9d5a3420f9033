import { z } from 'zod';

import { record, text, words } from '@/core/feature/members';
import type { BilingualName } from '@/core/format/names';
import { searchIncludes } from '@/core/format/search';

import { tabSchema } from '../tabSchema';

export interface FilterOption {
  readonly key: string;
  readonly name: BilingualName;
}

const OptionSchema = z
  .object({ key: text, sku_code: text, name: words, province: record({ key: text, name: words }) })
  .transform((row): FilterOption | null => {
    const key = row.sku_code ?? row.province?.key ?? row.key;
    return key ? { key, name: row.name ?? row.province?.name ?? { ar: key, en: key } } : null;
  });

/** The rows of either source's tab of products or provinces, as things to choose. */
export const OptionsSchema = tabSchema(OptionSchema, {}).transform(({ rows }): readonly FilterOption[] => rows);

/** A sheet has one scroll view: the search finds the rest. */
const MAX_SHOWN = 50;

/** Those that fit the search in either language, the ones in `first` ahead of the others. */
export function dropdownRows(
  options: readonly FilterOption[],
  first: readonly string[],
  query: string,
): FilterOption[] {
  return options
    .filter(({ key, name: { ar, en } }) => [ar, en, key].some((name) => searchIncludes(name, query)))
    .toSorted((a, b) => Number(first.includes(b.key)) - Number(first.includes(a.key)))
    .slice(0, MAX_SHOWN);
}
