import { queryClient } from '@/core/storage/queryCache';

import { invalidate } from '../../base/invalidate';

export const invalidateVisitQueries = (): void =>
  invalidate(
    'crm-open-visit',
    'crm-visit',
    'crm-visits-feed',
    'crm-client-visits',
    'crm-visit-photos',
    'local-visits-pending',
    'rep-month-progress',
    'crm-dashboard-metrics',
    'crm-upcoming-visits',
    'nba',
  );

/** At once: on a slow line the visit would stand as open until the server has answered. */
export function showVisitClosed(): void {
  queryClient.setQueriesData({ queryKey: ['crm-open-visit'] }, null);
  invalidateVisitQueries();
}
