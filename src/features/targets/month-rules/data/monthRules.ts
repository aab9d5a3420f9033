import { type JsonRecord, dayOf, listOf, numberOf, oneOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';
import { periodParts } from '@/core/format/periods';
import { withQuery } from '@/core/net/paths';

/** Of the app API. Name the month: without one the stored answer would be last month's on the first. */
export const monthRulesPath = (month: string): string => withQuery('/kpi/month-rules', { month });

const METRICS = [
  'visit_pct',
  'target_pct',
  'no_visit_days',
  'strong_findings',
  'other_phone_visits',
  'warning_count',
  'notice_count',
] as const;
export type MetricName = (typeof METRICS)[number];

const STATUSES = ['deduct', 'warning', 'close', 'safe'] as const;
export type MonthStatus = (typeof STATUSES)[number];

/** One rule, measured for one person. */
export interface MonthRuleMetric {
  readonly metric: MetricName;
  readonly value: number | null;
  readonly limit: number | null;
  /** "lt" and "lte" make the limit the least, anything else the most. */
  readonly operator: string;
  /** Not measured for this person: "trial" is probation. */
  readonly skip: string | null;
  /** What it costs; null while it does not apply. */
  readonly result: string | null;
  readonly close: boolean;
  /** Foreseen for the month's end. */
  readonly projected: boolean;
}

export interface MonthRulesPerson {
  readonly employee_id: string;
  readonly name: BilingualName | null;
  readonly code: string | null;
  readonly role: string | null;
  readonly team: BilingualName | null;
  readonly status: MonthStatus;
  readonly metrics: readonly MonthRuleMetric[];
  /** Work days of the month, and those that are over. */
  readonly days_total: number | null;
  readonly days_so_far: number | null;
  /** Null without probation, 0 in the month in which it begins. */
  readonly trial_month: number | null;
  readonly no_visit_dates: readonly string[];
}

/** What a month will cost, by rule and person. The server decides all of it. */
export interface MonthRules {
  readonly month: string;
  /** This month first, then the last one. */
  readonly months: readonly string[];
  readonly final: boolean;
  readonly scope: 'self' | 'team' | 'everyone';
  readonly updatedAt: string | null;
  readonly me: MonthRulesPerson | null;
  readonly people: readonly MonthRulesPerson[];
}

function monthOf(value: unknown): string | null {
  const month = textOf(value)?.slice(0, 7);
  return month && periodParts(month) ? month : null;
}

function metricOf(value: unknown): MonthRuleMetric | null {
  const rule = recordOf(value);
  const metric = oneOf(rule['metric'], METRICS);
  return (
    metric && {
      metric,
      value: numberOf(rule['value']),
      limit: numberOf(rule['limit']),
      operator: textOf(rule['operator']) ?? '',
      skip: textOf(rule['skip']),
      result: textOf(rule['result']),
      close: rule['close'] === true,
      projected: rule['projected'] === true,
    }
  );
}

const countOf = (value: unknown): number | null => {
  const count = numberOf(value);
  return count !== null && Number.isInteger(count) && count >= 0 ? count : null;
};

function personOf(value: unknown): MonthRulesPerson | null {
  const person: JsonRecord = recordOf(value);
  const id = textOf(person['employee_id']);
  const status = oneOf(person['status'], STATUSES);
  // without a known verdict nothing may be said: anything but a deduction would read as "safe"
  if (!id || !status) return null;
  return {
    employee_id: id,
    name: wordsOf(person['name']),
    code: textOf(person['code']),
    role: textOf(person['role']),
    team: wordsOf(person['team']),
    status,
    metrics: listOf(person['metrics'], metricOf),
    days_total: numberOf(person['days_total']),
    days_so_far: numberOf(person['days_so_far']),
    trial_month: countOf(person['trial_month']),
    no_visit_dates: listOf(person['no_visit_dates'], dayOf),
  };
}

export function parseMonthRules(body: unknown): MonthRules | null {
  const rules = recordOf(body);
  const month = monthOf(rules['month']);
  const scope = oneOf(rules['scope'], ['self', 'team', 'everyone']);
  if (!month || !scope) return null;
  const updated = textOf(rules['updated_at']);
  return {
    month,
    months: listOf(rules['months'], monthOf),
    final: rules['final'] === true,
    scope,
    updatedAt: updated && !Number.isNaN(Date.parse(updated)) ? updated : null,
    me: personOf(rules['me']),
    people: listOf(rules['people'], personOf),
  };
}
