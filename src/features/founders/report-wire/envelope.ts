/*
 * Turns the untyped head of a report's answer into typed values: the period used, the load times
 * of the sources and the figures to compare with. `envelope` hands one body to three parsers that
 * don't depend on each other, so a malformed part becomes null or empty and the rest survives.
 * `parsePrevCompare` flattens nested figures into dotted keys, and `prevTotal` looks them up
 * there.
 */
import { type JsonRecord, recordOf, recordOrNull, trimmedOf } from '@/core/feature/parse';

import { iso, ymd } from '../data/readers';

// The head that all reports' answers have in common.

/** In the order in which they are shown. */
export const SOURCES = ['alpha', 'vendaro', 'repzo', 'ams', 'hr', 'stock'] as const;
export type Source = (typeof SOURCES)[number];
/** When the data of each source was last loaded. */
export type SourceFreshness = Readonly<Partial<Record<Source, string>>>;

/** The period that the server says it has used. */
export interface PeriodEcho {
  readonly rule: string | null;
  readonly from: string | null;
  readonly to: string | null;
  readonly label_en?: string;
  readonly label_ar?: string;
}

/** The figures of the period before, by dotted keys: "stores.10.total_iqd". */
export interface PrevCompare {
  readonly from: string | null;
  readonly to: string | null;
  readonly label_en: string | null;
  readonly label_ar: string | null;
  readonly totals: Readonly<Record<string, number>>;
}

/**
 * Meant to be extended: a report adds its own parts next to these, as `DebtsReport` does.
 */
export interface ReportEnvelope {
  readonly period: PeriodEcho | null;
  readonly freshness: SourceFreshness;
  readonly prev: PrevCompare | null;
  /** Why there is nothing to compare with. */
  readonly compare_unavailable: string | null;
}

export function parsePeriodEcho(value: unknown): PeriodEcho | null {
  const echo = recordOrNull(value);
  if (!echo) return null;
  const [rule, from, to] = [trimmedOf(echo['rule']), ymd(echo['from']), ymd(echo['to'])];
  // Labels alone make no echo: { label_en: 'Q1' } gives null.
  if (!rule && !from && !to) return null;
  const [en, ar] = [trimmedOf(echo['label_en']), trimmedOf(echo['label_ar'])];
  // Spreading null adds nothing, so a missing label leaves no key behind.
  return { rule, from, to, ...(en && { label_en: en }), ...(ar && { label_ar: ar }) };
}

export function parseFreshness(value: unknown): SourceFreshness {
  // Goes by `SOURCES`, not by the answer's keys: an unknown source is dropped, and one without a
  // readable stamp gets no key.
  const stamps = SOURCES.flatMap((source) => {
    const at = iso(recordOf(value)[source]);
    return at ? [[source, at] as const] : [];
  });
  return Object.fromEntries(stamps);
}

/**
 * Skipped on each level that is read, not just on the top one.
 */
const NO_TOTALS = new Set(['from', 'to', 'period']);
const LEVELS = 3;

/** A total may come as a text. */
function figureOf(value: unknown): number | null {
  // `Number('')` would be 0, so a blank text stays a text and fails the finite test below.
  const number = typeof value === 'string' && value.trim() ? Number(value) : value;
  return Number.isFinite(number) ? (number as number) : null;
}

/**
 * `above` carries the path so far: { b: { '10': { c: 5 } } } becomes ['b.10.c', 5]. A record found
 * on level 3 is dropped, not opened.
 */
function totalsOf(record: JsonRecord, above = '', level = 1): [string, number][] {
  return Object.entries(record).flatMap(([name, value]): [string, number][] => {
    if (NO_TOTALS.has(name)) return [];
    const figure = figureOf(value);
    if (figure !== null) return [[above + name, figure]];
    const inner = recordOrNull(value);
    return inner && level < LEVELS ? totalsOf(inner, `${above}${name}.`, level + 1) : [];
  });
}

export function parsePrevCompare(value: unknown): PrevCompare | null {
  const compare = recordOrNull(value);
  if (!compare || compare['basis'] === 'last_year') return null;
  const period = recordOrNull(compare['period']);
  // The field on the record itself wins; the nested `period` fills in when that one is null.
  const first = (read: (of: unknown) => string | null, name: string) => read(compare[name]) ?? read(period?.[name]);
  const totals = totalsOf(compare);
  const from = first(ymd, 'from');
  // A start or a single total is enough to keep the comparison.
  if (!from && totals.length === 0) return null;
  return {
    from,
    to: first(ymd, 'to'),
    label_en: first(trimmedOf, 'label_en'),
    label_ar: first(trimmedOf, 'label_ar'),
    totals: Object.fromEntries(totals),
  };
}

/** The first of the totals that is there. */
export function prevTotal(prev: PrevCompare | null, keys: readonly string[]): number | null {
  // `hasOwn` keeps inherited names such as 'constructor' from passing as totals.
  const key = keys.find((name) => prev && Object.hasOwn(prev.totals, name));
  return key === undefined ? null : (prev?.totals[key] ?? null);
}

export const envelope = (body: JsonRecord): ReportEnvelope => ({
  period: parsePeriodEcho(body['period']),
  freshness: parseFreshness(body['freshness']),
  prev: parsePrevCompare(body['compare']),
  compare_unavailable: trimmedOf(body['compare_unavailable']),
});
