import { membersOf, numberOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';

import { count, idOf, type Named, named } from '../../data/readers';
import { envelope, type ReportEnvelope } from '../../report-wire/envelope';

const COMPANY_FIGURES = ['achieved_iqd', 'target_iqd', 'pct', 'pace_pct'] as const;

export interface TargetsReport extends ReportEnvelope {
  readonly company:
    | (Readonly<Record<(typeof COMPANY_FIGURES)[number], number | null>> & {
        readonly brands_hit: number | null;
        readonly brands_total: number | null;
      })
    | null;
  readonly brands: readonly (Named & {
    readonly brand_id: string | null;
    readonly pct: number | null;
    readonly pace_pct: number | null;
  })[];
  readonly reps: {
    readonly total: number | null;
    readonly rows: readonly (Named & {
      readonly employee_id: string;
      readonly area: string | null;
      readonly brand: string | null;
      readonly pct: number | null;
    })[];
  };
}

export function parseTargets(body: unknown): TargetsReport | null {
  const report = recordOrNull(body);
  if (!report) return null;
  const [company, reps] = [recordOrNull(report['company']), recordOrNull(report['reps'])];
  return {
    ...envelope(report),
    company: company && {
      ...membersOf(company, numberOf, COMPANY_FIGURES),
      target_iqd: numberOf(company['target_iqd']) || null, // nobody is ahead of a target that was not set
      brands_hit: count(company['brands_hit']),
      brands_total: count(company['brands_total']),
    },
    brands: recordsOf(report['brands'], (row) => {
      const names = named(row);
      return names && { ...names, brand_id: idOf(row['brand_id']), ...membersOf(row, numberOf, ['pct', 'pace_pct']) };
    }),
    reps: {
      total: count(reps?.['total']),
      rows: recordsOf(reps?.['rows'], (row) => {
        const [names, id] = [named(row), idOf(row['employee_id'])];
        if (!names || !id) return null;
        return {
          ...names,
          employee_id: id,
          area: trimmedOf(row['area']),
          brand: trimmedOf(row['brand']),
          pct: numberOf(row['pct']),
        };
      }),
    },
  };
}
