import { isRecord, recordOf } from '@/core/feature/parse';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { authedFetch } from '@/core/net/direct';
import { withQuery } from '@/core/net/paths';

function parse(body: unknown) {
  const { data } = recordOf(body);
  return isRecord(data) ? data : null;
}

/** A month's visits as the hosted backend counts them, as it sends them. Nothing of it stays on the phone. */
export const useHrFieldMonitoring = (month: string, { enabled = true } = {}) =>
  useCachedRead(['hr', 'monitoring', month], withQuery('/functions/v1/app-hr/monitoring', { month }), {
    parse,
    enabled,
    staleTime: 60_000,
    copy: false,
    get: (path) => authedFetch(path),
  });
