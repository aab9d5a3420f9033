/*
 * Turns an unknown body into a FlaggedReport, or null when it is no record or names no rule.
 * Visits and representatives are read row by row, and a row without the ids and names that later
 * steps need is dropped while the rest stands. Ids are strings from here on, so the view and the
 * removal of fined visits can compare them directly.
 */
import { type JsonRecord, numberOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';

import { count, idOf, iso, type Named, named } from '../../data/readers';
import { envelope, type ReportEnvelope } from '../../report-wire/envelope';

export interface FlaggedVisit {
  readonly flag_id: string;
  /** Goes back with a fine, so that nobody fines what was reviewed meanwhile. */
  readonly version: number | null;
  /**
   * A null manager leaves the task made from this visit without an assignee.
   */
  readonly rep: Named & { readonly employee_id: string; readonly manager_employee_id: string | null };
  readonly pharmacy: string | null;
  readonly area: string | null;
  readonly at: string | null;
  readonly minutes: number | null;
  readonly distance_m: number | null;
  readonly state: string | null;
}

/** The visits that one rule finds odd. */
export interface FlaggedReport extends ReportEnvelope {
  readonly rule_code: string;
  readonly total: number | null;
  /**
   * The count is taken from the body and not worked out from the visits below.
   */
  readonly reps: readonly (Named & { readonly employee_id: string; readonly count: number })[];
  readonly visits: readonly FlaggedVisit[];
}

function parseFlaggedVisit(visit: JsonRecord): FlaggedVisit | null {
  const [id, rep] = [idOf(visit['flag_id']), recordOrNull(visit['rep'])];
  const [names, employee] = [named(rep), idOf(rep?.['employee_id'])];
  // A fine is sent for the flag id, and the employee id ties the visit to its representative. The
  // fields after these may be null.
  if (!id || !names || !employee) return null;
  return {
    flag_id: id,
    version: numberOf(visit['version']),
    rep: { ...names, employee_id: employee, manager_employee_id: idOf(rep?.['manager_employee_id']) },
    pharmacy: trimmedOf(visit['pharmacy']),
    area: trimmedOf(visit['area']),
    at: iso(visit['at']),
    minutes: numberOf(visit['minutes']),
    distance_m: numberOf(visit['distance_m']),
    state: trimmedOf(visit['state']),
  };
}

/** Null also without the rule: nobody would know what the visits are accused of. */
export function parseFlagged(body: unknown): FlaggedReport | null {
  const report = recordOrNull(body);
  // Read before the check for null, hence the optional chaining. A rule of only spaces counts as
  // none.
  const rule = trimmedOf(report?.['rule_code']);
  if (!report || !rule) return null;
  return {
    ...envelope(report),
    rule_code: rule,
    total: count(report['total']),
    reps: recordsOf(report['reps'], (rep) => {
      const [names, employee, flags] = [named(rep), idOf(rep['employee_id']), count(rep['count'])];
      // The count is tested against null, so a representative with 0 stays.
      return names && employee && flags !== null ? { ...names, employee_id: employee, count: flags } : null;
    }),
    visits: recordsOf(report['visits'], parseFlaggedVisit),
  };
}
