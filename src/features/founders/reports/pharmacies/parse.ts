/*
 * Reads an unknown server body into a PharmaciesReport, field by field. A body that is no record
 * gives null as a whole; below that, a missing figure becomes null and a row without its
 * essentials is left out, so one bad row does not cost the report. The shape keeps the server's
 * names, and texts are made later, in the view.
 */
import { numberOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';

import { count, idOf, type Named, named } from '../../data/readers';
import { envelope, type ReportEnvelope } from '../../report-wire/envelope';
import { type MonthPoint, parseMonthSeries } from '../../report-wire/monthSeries';

interface StoppedPharmacy {
  /**
   * The one field a stopped pharmacy must have; the others may be null, and the view then leaves
   * their words out.
   */
  readonly pharmacy: string;
  /** What the page of its orders is asked with. */
  readonly pharmacy_key: string | null;
  readonly area: string | null;
  readonly days_since: number | null;
  readonly top_brand: string | null;
}

export interface PharmaciesReport extends ReportEnvelope {
  readonly ordering: number | null;
  /** Of them, those that order by themselves. */
  readonly direct_ordering: number | null;
  readonly new: number | null;
  readonly stopped: number | null;
  readonly trend: readonly MonthPoint[];
  /**
   * A province has a name and a count for certain, so sorting and summing need no null checks. The
   * change may be missing.
   */
  readonly provinces: readonly (Named & { readonly count: number; readonly vs_prev_pct: number | null })[];
  /** The server may send fewer than there are. */
  readonly stopped_list: { readonly total: number | null; readonly rows: readonly StoppedPharmacy[] };
}

export function parsePharmacies(body: unknown): PharmaciesReport | null {
  const report = recordOrNull(body);
  if (!report) return null;
  // May be null; the optional reads below then pass undefined on, and the report still has a
  // stopped_list object.
  const stopped = recordOrNull(report['stopped_list']);
  return {
    ...envelope(report),
    ordering: count(report['ordering']),
    direct_ordering: count(report['direct_ordering']),
    new: count(report['new']),
    stopped: count(report['stopped']),
    trend: parseMonthSeries(report['trend']),
    provinces: recordsOf(report['provinces'], (province) => {
      // A count of 0 is kept, as the check is against null: such a province is known to have no
      // orders, which differs from an unknown count.
      const [names, pharmacies] = [named(province), count(province['count'])];
      if (!names || pharmacies === null) return null;
      return { ...names, count: pharmacies, vs_prev_pct: numberOf(province['vs_prev_pct']) };
    }),
    stopped_list: {
      total: count(stopped?.['total']),
      rows: recordsOf(stopped?.['rows'], (row) => {
        const pharmacy = trimmedOf(row['pharmacy']);
        if (!pharmacy) return null;
        return {
          pharmacy,
          pharmacy_key: idOf(row['pharmacy_key']),
          area: trimmedOf(row['area']),
          days_since: count(row['days_since']),
          top_brand: trimmedOf(row['top_brand']),
        };
      }),
    },
  };
}
