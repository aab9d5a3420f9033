/*
 * Reads an unknown server body into a SalesReport. The lists of figure names do two jobs: they
 * give the types their keys and tell membersOf what to read, so types and reading cannot drift
 * apart. A body that is no record gives null, and a block that is missing becomes null by itself
 * without losing the others. Rows of brands are checked one by one.
 */
import { membersOf, numberOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';

import { count, idOf, type Named, named, type PerStore, perStore, type Store, storeOf, ymd } from '../../data/readers';
import { envelope, type ReportEnvelope } from '../../report-wire/envelope';
import { type MonthPoint, parseMonthSeries } from '../../report-wire/monthSeries';

/**
 * To read one more figure of a store, add its server name here; the type and the parser both
 * follow.
 */
const STORE_FIGURES = ['total_iqd', 'vs_prev_pct', 'vs_ly_pct'] as const;
const BRAND_FIGURES = ['vs_prev_pct', 'vs_ly_pct', 'target_pct', 'pace_pct', 'target_iqd', 'achieved_iqd'] as const;
const TARGET_FIGURES = ['achieved_iqd', 'target_iqd', 'pct', 'pace_pct'] as const;
const CHANNEL_FIGURES = [
  'orders_vs_prev_pct',
  'orders_vs_ly_pct',
  'avg_order_iqd',
  'avg_vs_prev_pct',
  'avg_vs_ly_pct',
] as const;

/**
 * Makes a record from a list of names, each a number or null. The lists need their "as const":
 * with plain string arrays the keys would widen to string, and a misspelt figure would pass the
 * type check.
 */
type Figures<Names extends readonly string[]> = Readonly<Record<Names[number], number | null>>;

export type StoreSales = Figures<typeof STORE_FIGURES> & { readonly series: readonly MonthPoint[] };

/** The target is the brand's in the whole company: a store has none of its own. */
export type BrandSales = Named &
  Figures<typeof BRAND_FIGURES> & { readonly brand_id: string | null; readonly iqd: number };

export type CompanyTarget = Figures<typeof TARGET_FIGURES>;

export interface SalesReport extends ReportEnvelope {
  /** The days a year ago that the changes are measured against. */
  readonly compare: { readonly basis: 'last_year'; readonly from: string; readonly to: string } | null;
  readonly stores: PerStore<StoreSales>;
  /**
   * Brands of a single store, named beside the rows; null when that store cannot be read.
   */
  readonly brands: {
    readonly store: Store;
    readonly month: string | null;
    readonly rows: readonly BrandSales[];
  } | null;
  readonly targets: (CompanyTarget & { readonly as_of: string | null; readonly unit_to: string | null }) | null;
  /** The ordering channel. What is ordered there is billed by the stores too, so it is never added to them. */
  readonly vendaro: (Figures<typeof CHANNEL_FIGURES> & { readonly orders: number | null }) | null;
}

function lastYear(body: Readonly<Record<string, unknown>>): SalesReport['compare'] {
  // compare_ly goes first, and compare is tried only when the former is no record. A compare_ly
  // with another basis is not passed over for compare: it ends in null below.
  const given = recordOrNull(body['compare_ly']) ?? recordOrNull(body['compare']);
  const [from, to] = [ymd(given?.['from']), ymd(given?.['to'])];
  // The basis and both days must be there. With from but no to the result is null, and the paper
  // then heads its change column as against the time before.
  return given?.['basis'] === 'last_year' && from && to ? { basis: 'last_year', from, to } : null;
}

function brandsOf(value: unknown): SalesReport['brands'] {
  const brands = recordOrNull(value);
  const store = storeOf(brands?.['store']);
  // Without a known store the rows could not be titled or drilled into, so the whole block goes.
  if (!brands || !store) return null;
  return {
    store,
    month: trimmedOf(brands['month']),
    rows: recordsOf(brands['rows'], (row) => {
      // A brand needs its names and its amount. An amount of 0 stays in, as the check is against
      // null; a missing brand_id is kept as null and just takes away the way to the products.
      const [names, iqd] = [named(row), numberOf(row['iqd'])];
      return names && iqd !== null
        ? { ...names, brand_id: idOf(row['brand_id']), iqd, ...membersOf(row, numberOf, BRAND_FIGURES) }
        : null;
    }),
  };
}

export function parseSales(body: unknown): SalesReport | null {
  const report = recordOrNull(body);
  if (!report) return null;
  // Null here stays null in the report through the && below, which tells a block that was not sent
  // from one whose figures are all unknown.
  const [targets, channel] = [recordOrNull(report['targets']), recordOrNull(report['vendaro'])];
  return {
    ...envelope(report),
    compare: lastYear(report),
    stores: perStore(report['stores'], (store) => ({
      ...membersOf(store, numberOf, STORE_FIGURES),
      series: parseMonthSeries(store['series']),
    })),
    brands: brandsOf(report['brands']),
    targets: targets && {
      as_of: ymd(targets['as_of']),
      unit_to: ymd(targets['unit_to']),
      ...membersOf(targets, numberOf, TARGET_FIGURES),
    },
    vendaro: channel && { orders: count(channel['orders']), ...membersOf(channel, numberOf, CHANNEL_FIGURES) },
  };
}
