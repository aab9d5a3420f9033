/*
 * Reads the HR answer from an unknown body into typed data. Only a body that is no record fails as
 * a whole; below that, a bad field becomes null and a row without its essentials is dropped, so
 * one broken entry does not cost the rest.
 */
import { numberOf, oneOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';

import { count } from '../../data/readers';
import { envelope, type ReportEnvelope } from '../../report-wire/envelope';

/** What employees ask for and somebody has to decide. */
const WAITING_CODES = ['leave', 'reimbursement', 'hr_request', 'bonus'] as const;

export interface HrWaiting {
  readonly code: (typeof WAITING_CODES)[number];
  readonly count: number;
  readonly oldest_days: number | null;
  readonly sum_iqd: number | null;
}

export interface HrTeam {
  /**
   * Trimmed and never empty, but two teams may share a name.
   */
  readonly team: string;
  readonly people: number | null;
  /**
   * May have a fraction, such as 84.6; rounding is left to the view.
   */
  readonly visit_score: number | null;
}

export interface HrReport extends ReportEnvelope {
  /**
   * Null when the whole block is absent, which hasData tells apart from a block whose fields are
   * null.
   */
  readonly today: {
    readonly staff: number | null;
    readonly working: number | null;
    readonly on_leave: number | null;
  } | null;
  readonly waiting: readonly HrWaiting[];
  readonly teams: readonly HrTeam[];
  /** Employees whose records lack something. */
  readonly missing: { readonly no_role: number | null; readonly no_phone: number | null } | null;
}

export function parseHr(body: unknown): HrReport | null {
  const report = recordOrNull(body);
  if (!report) return null;
  const [today, missing] = [recordOrNull(report['today']), recordOrNull(report['missing'])];
  return {
    ...envelope(report),
    today: today && {
      staff: count(today['staff']),
      working: count(today['working']),
      on_leave: count(today['on_leave']),
    },
    waiting: recordsOf(report['waiting'], (row) => {
      // The code must be on the list, since the view picks icon and text by it, and the count must
      // be readable, since totals add it up. Age and sum are optional. A count of 0 passes,
      // because the check is for null.
      const [code, waiting] = [oneOf(trimmedOf(row['code']), WAITING_CODES), count(row['count'])];
      if (!code || waiting === null) return null;
      return { code, count: waiting, oldest_days: count(row['oldest_days']), sum_iqd: numberOf(row['sum_iqd']) };
    }),
    teams: recordsOf(report['teams'], (row) => {
      const team = trimmedOf(row['team']);
      return team ? { team, people: count(row['people']), visit_score: numberOf(row['visit_score']) } : null;
    }),
    missing: missing && { no_role: count(missing['no_role']), no_phone: count(missing['no_phone']) },
  };
}
