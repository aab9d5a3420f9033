import { useMemo } from 'react';

import { type JsonRecord, listOf, membersOf, numberOf, numberOrZero, recordsOf, textOf } from '@/core/feature/parse';

import { useDashboardMetrics } from './dashboardMetrics';

function metricsOf(answer: JsonRecord) {
  return {
    ...membersOf(answer, numberOrZero, ['visits', 'clients_visited', 'in_fence', 'out_of_fence', 'previous_visits']),
    ...membersOf(answer, (list) => listOf(list, numberOrZero), [
      'by_day',
      'previous_by_day',
      'by_weekday',
      'by_frequency',
    ]),
    avg_minutes: numberOf(answer['avg_minutes']),
    top_reps: recordsOf(answer['top_reps'], ({ id, full_name: name, username, count }) =>
      typeof id === 'string'
        ? { id, name: textOf(name) || textOf(username) || id.slice(0, 6), count: numberOrZero(count) }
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
