import { recordOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { authedFetch } from '@/core/net/direct';

import { useFieldUser } from '../../base/fieldUser';

interface MetricsRange {
  readonly from: Date;
  readonly to: Date;
  readonly brandId?: string | null;
  readonly enabled?: boolean;
}

/** The server's figures of a period. It is asked by a POST, so it is refused while viewing as somebody. */
export function useDashboardMetrics({ from, to, brandId = null, enabled = true }: MetricsRange) {
  const { id } = useFieldUser();
  const range = { p_from: from.toISOString(), p_to: to.toISOString(), p_brand_id: brandId };
  async function queryFn() {
    const request = { method: 'POST', body: JSON.stringify(range), reads: true };
    const answer: unknown = await authedFetch('/rest/v1/rpc/crm_dashboard_metrics', request);
    return recordOf(Array.isArray(answer) ? answer[0] : answer);
  }
  const queryKey = ['crm-dashboard-metrics', id, range.p_from, range.p_to, brandId];
  return useQueryRead({ queryKey, queryFn, enabled: enabled && id !== '', staleTime: 30_000 });
}
