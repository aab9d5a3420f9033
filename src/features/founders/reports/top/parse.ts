/*
 * Turns an untyped answer into a typed report, or into the bare order lines of one pharmacy.
 * Reading is lenient field by field: an unreadable number becomes null or zero, an unknown choice
 * falls back to its default, and a row without a name is dropped. The report as a whole is refused
 * with null only when the body is no record. Ranks are filled in last, once the rows that stay are
 * known.
 */
import {
  isRecord,
  type JsonRecord,
  listOf,
  oneOf,
  recordOf,
  recordOrNull,
  recordsOf,
  trimmedOf,
} from '@/core/feature/parse';

import { idOf, iso, listIn } from '../../data/readers';
import { envelope, type ReportEnvelope } from '../../report-wire/envelope';

/**
 * Stands in when the minimum is missing or unreadable. A minimum of 0 that was sent stays 0, since
 * only null is replaced.
 */
const DEFAULT_MIN_IQD = 3_000_000;
const CANCELLED_MODES = ['exclude', 'include'] as const;
/** Regions of the channel, not the company's stores "10" and "20". */
export const VENDARO_STORES = ['all', 'baghdad', 'kurdistan'] as const;
export type VendaroStore = (typeof VENDARO_STORES)[number];

/**
 * Null here means absent or unreadable. The numbers are not turned into 0, so the view can show a
 * dash where nothing is known.
 */
export interface VendaroLine {
  readonly order_code: string | null;
  readonly at: string | null;
  readonly product: string | null;
  readonly qty: number | null;
  readonly price: number | null;
  readonly total: number | null;
  readonly status: string | null;
  readonly cancelled: boolean;
  readonly depot: string | null;
}

/**
 * Unlike those of a line, the amounts of a row fall back to 0, so the view and the bars can reckon
 * with them without a null check.
 */
export interface VendaroTopRow {
  readonly rank: number;
  /** Its id, or its name where the channel has none. */
  readonly customer: string;
  /**
   * Null leaves the pharmacy without a link to its order history.
   */
  readonly pharmacy_key: string | null;
  readonly pharmacy: string;
  readonly areas: string | null;
  readonly province: string | null;
  readonly orders: number;
  readonly gross_iqd: number;
  readonly cancelled_iqd: number;
  readonly net_iqd: number;
  /**
   * The figure that the list, its bars and the paper show. It is read as sent and not worked out
   * from the gross, cancelled and net amounts.
   */
  readonly value_iqd: number;
  readonly units: number;
  readonly reps: string | null;
  readonly last_order_at: string | null;
  readonly lines: readonly VendaroLine[];
}

/** The pharmacies that ordered the most in the channel, over a minimum. */
export interface VendaroTopReport extends ReportEnvelope {
  readonly min_iqd: number;
  readonly cancelled: (typeof CANCELLED_MODES)[number];
  readonly store: VendaroStore;
  /**
   * A brand here, not the saved filter, is what makes the rows and the paper show units.
   */
  readonly brand: string | null;
  readonly item: string | null;
  readonly tiles: {
    readonly pharmacies: number;
    readonly total_iqd: number;
    readonly orders: number;
    readonly units: number;
  };
  /**
   * What the brand and item sheets offer; the items hang on their brand.
   */
  readonly options: { readonly brands: readonly { readonly key: string; readonly items: readonly string[] }[] };
  readonly rows: readonly VendaroTopRow[];
  /** Fewer rows than the tiles count. */
  readonly truncated: boolean;
  /** Otherwise the lines of a pharmacy are asked for when it is opened. */
  readonly lines_inline: boolean;
}

/** The channel also sends numbers as texts. */
function numish(value: unknown): number | null {
  // Number('') and Number('  ') are both 0, so a blank text must not be converted: it stays a text
  // and ends as null. ' 12 ' gives 12, while 'abc' becomes NaN and then null.
  const number = typeof value === 'string' && value.trim() ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : null;
}

const amountOf = (value: unknown): number => numish(value) ?? 0;
/**
 * Counts are rounded to whole numbers: '3.5' orders become 4.
 */
const wholeOf = (value: unknown): number => Math.round(amountOf(value));
/**
 * The match is strict, so 2, 'TRUE' and 'yes' all count as false.
 */
const isLoosely = (value: unknown): boolean => [true, 1, 'true', '1'].some((yes) => yes === value);

const lineOf = (line: JsonRecord): VendaroLine => ({
  order_code: idOf(line['order_code']),
  at: iso(line['at']),
  product: trimmedOf(line['product']),
  qty: numish(line['qty']),
  price: numish(line['price']),
  total: numish(line['total']),
  status: trimmedOf(line['status']),
  cancelled: isLoosely(line['cancelled']),
  depot: trimmedOf(line['depot']),
});

/** Of an answer that has the lines of one pharmacy alone. */
export const parseVendaroLines = (body: unknown): VendaroLine[] | null =>
  isRecord(body) || Array.isArray(body) ? recordsOf(listIn(body, 'lines'), lineOf) : null;

/**
 * A null result drops the row, since a pharmacy without a name cannot be shown. The name is also
 * the last resort for "customer", which is therefore never empty.
 */
function rowOf(row: JsonRecord): VendaroTopRow | null {
  const pharmacy = trimmedOf(row['pharmacy']);
  if (!pharmacy) return null;
  return {
    rank: amountOf(row['rank']),
    customer: idOf(row['customer_id']) ?? idOf(row['customer']) ?? pharmacy,
    pharmacy_key: idOf(row['pharmacy_key']),
    pharmacy,
    areas: trimmedOf(row['areas']),
    province: trimmedOf(row['province']),
    orders: wholeOf(row['orders']),
    gross_iqd: amountOf(row['gross_iqd']),
    cancelled_iqd: amountOf(row['cancelled_iqd']),
    net_iqd: amountOf(row['net_iqd']),
    value_iqd: amountOf(row['value_iqd']),
    units: amountOf(row['units']),
    reps: trimmedOf(row['reps']),
    last_order_at: iso(row['last_order_at']),
    lines: recordsOf(row['lines'], lineOf),
  };
}

/**
 * An unreadable rank reaches the last step as 0 and is replaced by the row's place among the rows
 * that were kept, counted from 1; a rank above 0 stays, even if it leaves a gap. The two flags
 * lean opposite ways: "truncated" needs a literal true, while "lines_inline" holds unless a
 * literal false is sent.
 */
export function parseVendaroTop(body: unknown): VendaroTopReport | null {
  const report = recordOrNull(body);
  if (!report) return null;
  // Without tiles each figure below reads undefined and becomes 0, and the report still stands.
  const tiles = recordOrNull(report['tiles']);
  return {
    ...envelope(report),
    min_iqd: numish(report['min_iqd']) ?? DEFAULT_MIN_IQD,
    cancelled: oneOf(report['cancelled'], CANCELLED_MODES) ?? 'exclude',
    store: oneOf(report['store'], VENDARO_STORES) ?? 'all',
    brand: trimmedOf(report['brand']),
    item: trimmedOf(report['item']),
    tiles: {
      pharmacies: wholeOf(tiles?.['pharmacies']),
      total_iqd: amountOf(tiles?.['total_iqd']),
      orders: wholeOf(tiles?.['orders']),
      units: amountOf(tiles?.['units']),
    },
    options: {
      brands: recordsOf(recordOf(report['options'])['brands'], (brand) => {
        const key = trimmedOf(brand['key']);
        // an item is asked for exactly as the channel writes it
        const isItem = (item: unknown) => (trimmedOf(item) ? (item as string) : null);
        // A brand without a readable key is dropped together with its items.
        return key ? { key, items: listOf(brand['items'], isItem) } : null;
      }),
    },
    // a rank that cannot be read is the row's place
    rows: recordsOf(report['rows'], rowOf).map((row, at) =>
      row.rank > 0 ? row : Object.assign({}, row, { rank: at + 1 }),
    ),
    truncated: report['truncated'] === true,
    lines_inline: report['lines_inline'] !== false,
  };
}
