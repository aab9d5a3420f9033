import { compareNames } from '@/core/format/compareNames';
import { pick } from '@/core/format/names';
import { searchIncludes } from '@/core/format/search';

import type { Sort, Status } from '../data/filters';
import type { PharmacyCounts, PharmacyRow } from '../data/pharmacyRecords';

const QUIET_DAYS = 60;

/** Whether the pharmacy used to order, and has stopped. */
export const isQuiet = ({ days_since_order: days }: Pick<PharmacyRow, 'days_since_order'>): boolean =>
  days !== null && days >= QUIET_DAYS;

/** It buys the company's brands, and not from its representatives. */
export const ordersDirectly = ({
  last_order,
  never_ordered,
  direct_pieces_ytd,
}: Pick<PharmacyRow, 'last_order' | 'never_ordered' | 'direct_pieces_ytd'>): boolean =>
  last_order?.direct === true || (never_ordered && (direct_pieces_ytd ?? 0) > 0);

export const matchesStatus = (row: PharmacyRow, status: Status): boolean =>
  status === 'all' || (status === 'quiet' ? isQuiet(row) : !isQuiet(row) && ordersDirectly(row));

export const matchesTag = (row: PharmacyRow, tag: string): boolean => tag === 'all' || row.tag === tag;

export const matches = ({ name, region, city, rep_name }: PharmacyRow, query: string): boolean =>
  !query.trim() ||
  [name?.ar, name?.en, region, city, rep_name?.ar, rep_name?.en].some((text) => searchIncludes(text, query));

export const localCounts = (rows: readonly PharmacyRow[]): PharmacyCounts => ({
  pharmacies: rows.length,
  quiet: rows.filter((row) => matchesStatus(row, 'quiet')).length,
  direct: rows.filter((row) => matchesStatus(row, 'direct')).length,
});

/** The larger, the earlier. Two that miss their figure must tie, so it is no infinity. */
const RANK: Readonly<Record<Sort, (row: PharmacyRow) => number>> = {
  quiet: ({ days_since_order: days }) => days ?? Number.MAX_SAFE_INTEGER,
  share: ({ share_pct }) => share_pct ?? -1,
  pieces_6m: ({ pieces }) => pieces ?? -1,
  name: () => 0,
};

export function sortRows(rows: readonly PharmacyRow[], sort: Sort, lang: string): PharmacyRow[] {
  const [rankOf, compare] = [RANK[sort], compareNames(lang)];
  return rows.toSorted((a, b) => rankOf(b) - rankOf(a) || compare(pick(a.name, lang), pick(b.name, lang)));
}
