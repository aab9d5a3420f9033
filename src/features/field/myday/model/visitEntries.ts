/*
 * Joins the server's visit rows with their details and with what has ended on this phone, then
 * filters and sums up the result. `parseVisitExtras` makes a map by visit id, `joinVisits` looks
 * up each row in it, and the filters and sums work on the joined entries. `extra` is null for a
 * row whose details are not there, so code that reads it needs a fallback. Rows keep their order,
 * and a changed row is a copy.
 */
import { listOf, numberOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';

import type { VisitListRow } from '../../reading/visitList';
import type { LocalVisitRow } from '../../workday/localVisits';

export const CLASSES = ['A', 'B', 'C', 'D'] as const;

export interface VisitExtra {
  readonly visit_id: string;
  readonly client_type: string | null;
  readonly class: string | null;
  readonly district_ar: string | null;
  readonly district_en: string | null;
  readonly products: readonly string[];
  /** As it came: `samplesText` reads it. */
  readonly samples: unknown;
  readonly reaction: number | null;
  readonly notes: string | null;
  readonly next_visit_at: string | null;
}

export interface VisitListEntry {
  readonly row: VisitListRow;
  readonly extra: VisitExtra | null;
  /** It has ended on this phone, and the server does not know that yet. */
  readonly isUnsent: boolean;
}

export interface VisitFilters {
  readonly type: 'all' | 'doctor' | 'pharmacy';
  readonly status: 'all' | 'counted' | 'notCounted';
  /** Empty means any. */
  readonly classes: readonly string[];
}
export const NO_FILTERS: VisitFilters = { type: 'all', status: 'all', classes: [] };

function parseExtra(value: unknown): VisitExtra | null {
  const item = recordOf(value);
  const id = trimmedOf(item['visit_id']);
  // The id is what joins the details to a row, so an item without one is of no use and is dropped.
  if (!id) return null;
  return {
    visit_id: id,
    client_type: trimmedOf(item['client_type']),
    class: trimmedOf(item['class']),
    district_ar: trimmedOf(item['district_ar']),
    district_en: trimmedOf(item['district_en']),
    products: listOf(item['products'], (product) => textOf(product) || null),
    samples: item['samples'] ?? null,
    reaction: numberOf(item['reaction']),
    notes: trimmedOf(item['notes']),
    next_visit_at: trimmedOf(item['next_visit_at']),
  };
}

export function parseVisitExtras(body: unknown): ReadonlyMap<string, VisitExtra> | null {
  const { items } = recordOf(body);
  // Null means that the answer held no list, which differs from an empty map, where the list came
  // with nothing in it. If an id comes twice, the later item wins.
  return Array.isArray(items) ? new Map(listOf(items, parseExtra).map((extra) => [extra.visit_id, extra])) : null;
}

export function joinVisits(
  rows: readonly VisitListRow[],
  extras: ReadonlyMap<string, VisitExtra> | null,
  endedHere: readonly Pick<LocalVisitRow, 'server_id' | 'sync_status'>[] = [],
): VisitListEntry[] {
  const ended = new Map(endedHere.map(({ server_id: id, sync_status: status }) => [id, status]));
  return rows.map((row) => {
    // Only a row that the server still has as open is overridden; once it is closed there, the
    // server's own `counted` stands. Any status found here closes the row, but just 'pending'
    // marks it as unsent.
    const status = row.open ? ended.get(row.visit_id) : undefined;
    const extra = extras?.get(row.visit_id) ?? null;
    // a running visit is not counted yet, which says nothing of an ended one
    return { row: status ? { ...row, open: false, counted: true } : row, extra, isUnsent: status === 'pending' };
  });
}

/**
 * Falls back on the row, so the filter by type works without details too.
 */
export const clientTypeOf = ({ row, extra }: VisitListEntry): string | null => extra?.client_type ?? row.client.type;

/** A visit at a client outside the list counts only once that client is approved. */
export const isNotCounted = ({ counted, outside_list: approval }: VisitListRow): boolean =>
  !counted || approval === 'pending' || approval === 'rejected';

/**
 * Serves as a title and as a key: visits without a date share one group under it.
 */
export const NO_DAY = '—';
/**
 * The fallback cuts the date out of the timestamp as written, with no change of time zone.
 */
export const dayKey = (row: VisitListRow): string => row.business_day ?? row.started_at?.slice(0, 10) ?? NO_DAY;

export const activeFilterCount = ({ type, status, classes }: VisitFilters): number =>
  Number(type !== 'all') + Number(status !== 'all') + Number(classes.length > 0);

/**
 * Once classes are chosen, an entry without a known class fails, as '' is none of `CLASSES`. With
 * `byClass` false the chosen classes are ignored.
 */
export const applyFilters = (
  entries: readonly VisitListEntry[],
  { type, status, classes }: VisitFilters,
  byClass = true,
): VisitListEntry[] =>
  entries.filter(
    (entry) =>
      (type === 'all' || clientTypeOf(entry) === type) &&
      (status === 'all' || isNotCounted(entry.row) === (status === 'notCounted')) &&
      (!byClass || classes.length === 0 || classes.includes(entry.extra?.class ?? '')),
  );

/**
 * Other client types are in neither `doctors` nor `pharmacies`, so these two need not add up to
 * `total`. `perDay` divides by the days that have visits, not by those of the range: 7 visits on 3
 * days give 2.3.
 */
export function summarize(entries: readonly VisitListEntry[]) {
  const total = entries.length;
  const notCounted = entries.filter(({ row }) => isNotCounted(row)).length;
  const ofType = (type: string) => entries.filter((entry) => clientTypeOf(entry) === type).length;
  const days = new Set(entries.map(({ row }) => dayKey(row))).size;
  return {
    total,
    counted: total - notCounted,
    notCounted,
    doctors: ofType('doctor'),
    pharmacies: ofType('pharmacy'),
    perDay: days > 0 ? Math.round((10 * total) / days) / 10 : 0,
  };
}
