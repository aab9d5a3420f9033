/*
 * Identifies, labels and filters rows by brand. One key function serves the grouping, the tabs and
 * the filter, so a tab's key can be handed back to inBrand to select the rows it counted from. The
 * generic groupBy underneath also serves other models.
 */
import type { PoBrand } from '../data/fields';
import { pickName } from './names';

/**
 * Empty strings fall through like null, and a row with no brand at all gets the empty key.
 */
export const brandKey = ({ brand_code, brand_name, brand_name_ar }: PoBrand): string =>
  brand_code || brand_name || brand_name_ar || '';

export const brandLabel = (brand: PoBrand, lang: string): string =>
  pickName(brand.brand_name, brand.brand_name_ar, lang) || (brand.brand_code ?? '');

export const ALL_BRANDS = 'all';
export const inBrand = (brand: PoBrand, key: string): boolean => key === ALL_BRANDS || brandKey(brand) === key;

export interface CountedTab<Key extends string = string> {
  readonly key: Key;
  readonly label: string;
  readonly count?: number;
}

export function brandTabs<Row extends PoBrand>(
  rows: readonly Row[],
  lang: string,
  allLabel: string,
  counts: (row: Row) => boolean = () => true,
): CountedTab[] {
  // Rows without a brand get no tab of their own but still count under "all". The counts test
  // changes only the number, so a brand with no matching row keeps its tab at 0.
  const brands = [...groupBy(rows, brandKey)].flatMap(([key, own]) =>
    key ? [{ key, label: brandLabel(own[0], lang), count: own.filter(counts).length }] : [],
  );
  const all = { key: ALL_BRANDS, label: allLabel, count: rows.filter(counts).length };
  return [all, ...brands.toSorted((a, b) => a.label.localeCompare(b.label))];
}

/** In the order of each group's first row. */
export function groupBy<Row, Key>(rows: readonly Row[], keyOf: (row: Row) => Key): Map<Key, [Row, ...Row[]]> {
  const groups = new Map<Key, [Row, ...Row[]]>();
  for (const row of rows) {
    const key = keyOf(row);
    // push returns the new length, which is at least 2 here and so truthy; a new group is set only
    // when the key has none yet.
    if (!groups.get(key)?.push(row)) groups.set(key, [row]);
  }
  return groups;
}
