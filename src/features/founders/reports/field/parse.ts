/*
 * Turns an unknown response body into a FieldReport, or null when it is no record. Each field is
 * read on its own, so a bad value costs that field and not the report. List rows are stricter: a
 * row that lacks what identifies it becomes null and is left out. The view builds its models from
 * the result and relies on these shapes.
 */
import { numberOf, oneOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';

import { count, idOf, type Named, named } from '../../data/readers';
import { envelope, type ReportEnvelope } from '../../report-wire/envelope';

export interface FieldRep extends Named {
  /**
   * Holds the key when the row names no employee, so it need not be an employee's id.
   */
  readonly employee_id: string;
  /** What the page of visits is asked with. */
  readonly key: string;
  /** An account of the earlier service that belongs to no employee. */
  readonly kind: 'account' | 'employee';
  readonly source: 'app' | 'repzo' | 'mixed' | null;
  readonly done_pct: number | null;
  readonly avg_minutes: number | null;
  readonly flags: number | null;
}

export interface FieldReport extends ReportEnvelope {
  readonly visits: {
    readonly done: number | null;
    readonly planned: number | null;
    readonly pct: number | null;
  } | null;
  readonly avg_minutes: number | null;
  readonly short_count: number | null;
  /** By weekday; Sunday is 0. */
  readonly per_day: readonly { readonly dow: number; readonly v: number }[];
  readonly flags: readonly {
    readonly rule_code: string;
    readonly visits: number | null;
    readonly reps: number | null;
  }[];
  readonly reps: readonly FieldRep[];
  readonly by_source: readonly { readonly source: 'app' | 'repzo'; readonly visits: number }[];
}

const SATURDAY = 6;

export function parseField(body: unknown): FieldReport | null {
  const report = recordOrNull(body);
  if (!report) return null;
  // Null when the block itself is missing; a block with one bad number stays, and only that number
  // becomes null.
  const visits = recordOrNull(report['visits']);
  return {
    ...envelope(report),
    visits: visits && { done: count(visits['done']), planned: count(visits['planned']), pct: numberOf(visits['pct']) },
    avg_minutes: numberOf(report['avg_minutes']),
    short_count: count(report['short_count']),
    per_day: recordsOf(report['per_day'], (day) => {
      const [dow, v] = [count(day['dow']), numberOf(day['v'])];
      // A day past Saturday or without a value is dropped: dow 7 gives null. The checks are
      // against null and not for truth, so dow 0 with v 0 stays.
      return dow !== null && dow <= SATURDAY && v !== null ? { dow, v } : null;
    }),
    flags: recordsOf(report['flags'], (flag) => {
      const rule = trimmedOf(flag['rule_code']);
      return rule ? { rule_code: rule, visits: count(flag['visits']), reps: count(flag['reps']) } : null;
    }),
    reps: recordsOf(report['reps'], (rep) => {
      const [names, employee] = [named(rep), idOf(rep['employee_id'])];
      // Key and employee id fill in for each other: with only an employee_id both become that id,
      // with only a key both become the key. A row with neither is dropped.
      const key = idOf(rep['key']) ?? employee;
      if (!names || !key) return null;
      return {
        ...names,
        employee_id: employee ?? key,
        key,
        kind: rep['kind'] === 'account' ? 'account' : 'employee',
        source: oneOf(rep['source'], ['app', 'repzo', 'mixed'] as const),
        done_pct: numberOf(rep['done_pct']),
        avg_minutes: numberOf(rep['avg_minutes']),
        flags: count(rep['flags']),
      };
    }),
    by_source: recordsOf(report['by_source'], (row) => {
      const source = oneOf(row['source'], ['app', 'repzo'] as const);
      // An unknown source drops the row, but a known one without a usable count stays with 0.
      return source && { source, visits: count(row['visits']) ?? 0 };
    }),
  };
}
