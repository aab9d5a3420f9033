/*
 * Reads the untyped bodies of the market report and of a single class into typed, readonly
 * records. A body that is no record gives null, and so does a class without a code; inside a good
 * body, entries that lack what identifies them are dropped one by one, so a bad row does not cost
 * the whole report. Optional figures become null and not 0, which the view relies on to tell an
 * unlinked class from one with no share.
 */
import { numberOf, oneOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';

import { count, idOf, iso, ymd } from '../../data/readers';
import { envelope, type ReportEnvelope } from '../../report-wire/envelope';

/** A value of a filter, and how it is called. */
export interface ReportOption {
  /**
   * What identifies the option when it is chosen; parsing never leaves it empty.
   */
  readonly value: string;
  readonly name: string;
  readonly name_ar: string | null;
}

export interface MarketClassRow {
  readonly class_code: string;
  readonly class_name: string;
  readonly our_brand: string | null;
  /**
   * Null means that no share is known, and the view then treats the class as not linked. A 0 is a
   * real share.
   */
  readonly our_share_pct: number | null;
  readonly our_rank: number | null;
  /** The best of the others. */
  readonly leader: { readonly name: string; readonly share_pct: number | null } | null;
  /**
   * As the report sent it. Null stays null here, and the view works out a remainder where it can.
   */
  readonly others_pct: number | null;
}

export interface Mover {
  readonly name: string;
  readonly class_name: string | null;
  readonly delta_pts: number | null;
  readonly provinces: readonly string[];
  /**
   * Null when the report did not send a boolean; the view then gives the mover a rival's tone.
   */
  readonly is_ours: boolean | null;
}

export interface MarketReport extends ReportEnvelope {
  readonly source: {
    readonly uploaded_at: string | null;
    readonly covers_from: string | null;
    readonly covers_to: string | null;
  } | null;
  readonly rows: readonly MarketClassRow[];
  readonly movers: readonly Mover[];
  readonly options: Readonly<Record<'brands' | 'companies' | 'provinces', readonly ReportOption[]>>;
  /**
   * Null and 0 both lead to no note about missing links.
   */
  readonly missing_link_count: number | null;
  readonly link_status: 'ams_agent' | 'none' | null;
}

/**
 * The order is the priority: an option with both an id and a code is known by its id. The name
 * comes last, for options that have nothing else.
 */
const VALUE_FIELDS = ['id', 'code', 'key', 'value', 'name'] as const;

/** A word, or a record that is known by the first of `VALUE_FIELDS` that it has. */
function parseOption(entry: unknown): ReportOption | [] {
  // A plain word serves as both value and name, so ' A ' becomes A for both.
  const word = trimmedOf(entry);
  if (word) return { value: word, name: word, name_ar: null };
  const option = recordOrNull(entry);
  // The search skips null and undefined but stops at a blank string. So { id: ' ', code: 'D' }
  // settles on the blank id, which yields no value, and the code is never tried.
  const value = idOf(VALUE_FIELDS.map((field) => option?.[field]).find((each) => each !== null && each !== undefined));
  if (!option || !value) return [];
  // Without a usable name the value is shown instead: { code: 'C' } is called C.
  return { value, name: trimmedOf(option['name']) ?? value, name_ar: trimmedOf(option['name_ar']) };
}

/**
 * An entry that cannot be read returns an empty array, which flatMap removes. Order and duplicates
 * are kept, and anything but an array gives an empty list.
 */
export const parseOptions = (value: unknown): ReportOption[] =>
  Array.isArray(value) ? value.flatMap(parseOption) : [];

/**
 * A leader without a name is no leader, even if a share was sent with it. A named one may still
 * lack its share.
 */
function leaderOf(value: unknown): MarketClassRow['leader'] {
  const leader = recordOrNull(value);
  const name = trimmedOf(leader?.['name']);
  return name ? { name, share_pct: numberOf(leader?.['share_pct']) } : null;
}

export function parseMarket(body: unknown): MarketReport | null {
  const report = recordOrNull(body);
  if (!report) return null;
  // Either may be null. A missing source stays null in the result, while missing options turn into
  // three empty lists, so readers of the options need no check.
  const [source, options] = [recordOrNull(report['source']), recordOrNull(report['options'])];
  return {
    ...envelope(report),
    source: source && {
      uploaded_at: iso(source['uploaded_at']),
      covers_from: ymd(source['covers_from']),
      covers_to: ymd(source['covers_to']),
    },
    rows: recordsOf(report['rows'], (row) => {
      // Both are required here, unlike in parseMarketClass, where the code stands in for a missing
      // name.
      const [code, name] = [trimmedOf(row['class_code']), trimmedOf(row['class_name'])];
      if (!code || !name) return null;
      return {
        class_code: code,
        class_name: name,
        our_brand: trimmedOf(row['our_brand']),
        our_share_pct: numberOf(row['our_share_pct']),
        our_rank: count(row['our_rank']),
        leader: leaderOf(row['leader']),
        others_pct: numberOf(row['others_pct']),
      };
    }),
    movers: recordsOf(report['movers'], (row) => {
      // The name is the one field a mover cannot do without. Places that are not usable words are
      // left out of its list, and the others keep their order.
      const [name, provinces, isOurs] = [trimmedOf(row['name']), row['provinces'], row['is_ours']];
      if (!name) return null;
      return {
        name,
        class_name: trimmedOf(row['class_name']),
        delta_pts: numberOf(row['delta_pts']),
        provinces: Array.isArray(provinces) ? provinces.flatMap((place) => trimmedOf(place) ?? []) : [],
        is_ours: typeof isOurs === 'boolean' ? isOurs : null,
      };
    }),
    options: {
      brands: parseOptions(options?.['brands']),
      companies: parseOptions(options?.['companies']),
      provinces: parseOptions(options?.['provinces']),
    },
    missing_link_count: count(report['missing_link_count']),
    link_status: oneOf(report['link_status'], ['ams_agent', 'none']),
  };
}

/**
 * The products inside one class. Here is_ours is a plain boolean: whatever is not exactly true
 * counts as not ours, where a Mover would keep null.
 */
export interface MarketClass {
  readonly class_code: string;
  readonly class_name: string;
  readonly rows: readonly {
    readonly name: string;
    readonly company: string | null;
    readonly share_pct: number | null;
    readonly delta_pts: number | null;
    readonly is_ours: boolean;
  }[];
}

/** One class, product by product. It has no envelope. */
export function parseMarketClass(body: unknown): MarketClass | null {
  const of = recordOrNull(body);
  const code = trimmedOf(of?.['class_code']);
  // The code is the one thing required: { class_code: 'C07' } gives a class that is also named C07
  // and has no rows.
  if (!of || !code) return null;
  return {
    class_code: code,
    class_name: trimmedOf(of['class_name']) ?? code,
    rows: recordsOf(of['rows'], (row) => {
      const name = trimmedOf(row['name']);
      if (!name) return null;
      return {
        name,
        company: trimmedOf(row['company']),
        share_pct: numberOf(row['share_pct']),
        delta_pts: numberOf(row['delta_pts']),
        is_ours: row['is_ours'] === true,
      };
    }),
  };
}
