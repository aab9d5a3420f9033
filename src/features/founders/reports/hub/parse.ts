/*
 * Turns the unknown body of the hub answer into typed records that the view can read without
 * further checks. parseHub gives null when the body is not a record; otherwise parseEntry reads
 * the reports one by one and refuses those with an unknown key, so a bad entry does not cost the
 * others.
 */
import { type JsonRecord, listOf, numberOf, recordOf, recordOrNull } from '@/core/feature/parse';

import { count } from '../../data/readers';
import { parseFreshness, parsePeriodEcho, type PeriodEcho, type SourceFreshness } from '../../report-wire/envelope';
import { isReportKey, type ReportKey } from '../../report-wire/reportKeys';

export interface HubEntry {
  readonly key: ReportKey;
  readonly period: PeriodEcho | null;
  /** Each report has figures of its own here. */
  readonly headline: JsonRecord;
  /** At least two values, or none. */
  readonly spark: readonly number[] | null;
  readonly badge: number | null;
}

export interface ReportsHub {
  /**
   * A report that was not sent, or was refused, has no entry here, so look-ups must expect
   * undefined.
   */
  readonly reports: Readonly<Partial<Record<ReportKey, HubEntry>>>;
  readonly freshness: SourceFreshness;
  readonly period: PeriodEcho | null;
}

function parseEntry(value: unknown): HubEntry | null {
  const entry = recordOrNull(value);
  const key = entry?.['key'];
  if (!entry || !isReportKey(key)) return null;
  // Values that are not numbers go before the length is checked: [5, 'x', 6] keeps two points,
  // while [5, 'x'] ends as null.
  const spark = listOf(entry['spark'], numberOf);
  return {
    key,
    period: parsePeriodEcho(entry['period']),
    headline: recordOf(entry['headline']),
    spark: spark.length > 1 ? spark : null,
    badge: count(entry['badge']),
  };
}

export function parseHub(body: unknown): ReportsHub | null {
  const hub = recordOrNull(body);
  if (!hub) return null;
  // When a key comes twice, the last entry replaces the earlier one whole; their fields are not
  // merged.
  return {
    reports: Object.fromEntries(listOf(hub['reports'], parseEntry).map((entry) => [entry.key, entry])),
    freshness: parseFreshness(hub['freshness']),
    period: parsePeriodEcho(hub['period']),
  };
}
