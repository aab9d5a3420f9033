import { recordOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';

import { useFieldUser } from '../../base/fieldUser';
import { callRpc } from '../../base/hosted';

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
    const answer = await callRpc('crm_dashboard_metrics', range, { reads: true });
    return recordOf(Array.isArray(answer) ? answer[0] : answer);
  }
  const queryKey = ['crm-dashboard-metrics', id, range.p_from, range.p_to, brandId];
  return useQueryRead({ queryKey, queryFn, enabled: enabled && id !== '', staleTime: 30_000 });
}
