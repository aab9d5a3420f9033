import { isRecord, numberOf, recordOf } from '@/core/feature/parse';
import { withQuery } from '@/core/net/paths';

/** One person's visits in a period. */
export interface VisitsSummary {
  /** False while their account at the outside service is not linked. */
  readonly linked: boolean;
  readonly done: { readonly total: number };
  readonly target: { readonly total: number | null };
  readonly pace: { readonly pct: number | null; readonly expected_pct: number | null };
  /** The target after an adjustment, and before it. */
  readonly visit_target: { readonly effective: number | null; readonly base: number | null } | null;
  /** HR's target. Where there is this record it replaces the others, also when it measures nothing. */
  readonly hr_pace: {
    readonly measured: boolean;
    readonly target_hr: number | null;
    readonly pct_hr: number | null;
    readonly expected_pct: number | null;
  } | null;
  readonly flags: { readonly strong: number; readonly review: number };
}

/** Without an employee a manager is answered with the team's summary. */
export const summaryPath = (period: string, employeeId: string | null = null): string =>
  withQuery('/field/visits', { period, employee_id: employeeId });

const figure = (record: unknown, name: string): number | null => numberOf(recordOf(record)[name]);

/** Null also for the summary of a team. */
export function parseSelfSummary(body: unknown): VisitsSummary | null {
  const { linked, done, target, pace, visit_target: adjusted, hr_pace: hr, flags } = recordOf(body);
  if (!isRecord(done)) return null;
  const { measured } = recordOf(hr);
  return {
    linked: linked !== false,
    done: { total: figure(done, 'total') ?? 0 },
    target: { total: figure(target, 'total') },
    pace: { pct: figure(pace, 'pct'), expected_pct: figure(pace, 'expected_pct') },
    visit_target: isRecord(adjusted)
      ? { effective: figure(adjusted, 'effective'), base: figure(adjusted, 'base') }
      : null,
    hr_pace:
      typeof measured === 'boolean'
        ? {
            measured,
            target_hr: figure(hr, 'target_hr'),
            pct_hr: figure(hr, 'pct_hr'),
            expected_pct: figure(hr, 'expected_pct'),
          }
        : null,
    flags: { strong: figure(flags, 'strong') ?? 0, review: figure(flags, 'review') ?? 0 },
  };
}
