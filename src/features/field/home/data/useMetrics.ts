import { useMemo } from 'react';

import { type JsonRecord, listOf, numberOf, textOf } from '@/core/feature/parse';

import { membersOf } from '../../base/membersOf';
import { recordsOf } from '../../base/recordsOf';
import { useDashboardMetrics } from './dashboardMetrics';

const countOf = (value: unknown): number => numberOf(value) ?? 0;

function metricsOf(answer: JsonRecord) {
  return {
    ...membersOf(answer, countOf, ['visits', 'clients_visited', 'in_fence', 'out_of_fence', 'previous_visits']),
    ...membersOf(answer, (list) => listOf(list, countOf), ['by_day', 'previous_by_day', 'by_weekday', 'by_frequency']),
    avg_minutes: numberOf(answer['avg_minutes']),
    top_reps: recordsOf(answer['top_reps'], ({ id, full_name: name, username, count }) =>
      typeof id === 'string'
        ? { id, name: textOf(name) || textOf(username) || id.slice(0, 6), count: countOf(count) }
        : null,
    ),
  };
}
export type Metrics = ReturnType<typeof metricsOf>;

/** The visits of the employee, and of everybody below. */
export function useMetrics(range: { from: Date; to: Date }) {
  const { data, error, refetch } = useDashboardMetrics(range);
  return { data: useMemo(() => data && metricsOf(data), [data]), error, refetch };
}
