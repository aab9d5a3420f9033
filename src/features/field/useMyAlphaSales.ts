import { isRecord } from '@/core/feature/parse';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { authedFetch } from '@/core/net/direct';
import { withQuery } from '@/core/net/paths';

import { useFieldUser } from './base/fieldUser';

const parse = (body: unknown) => (isRecord(body) ? body : null);

/** The ERP's sales of one representative, or of the employee, as the hosted backend sends them. */
export function useMyAlphaSales({ repId, enabled = true }: { repId?: string; enabled?: boolean } = {}) {
  const { id } = useFieldUser();
  const path = withQuery('/functions/v1/app-sales', { rep_id: repId });
  return useCachedRead(['my-alpha-sales', repId ?? id ?? 'anon'], path, {
    parse,
    enabled,
    copy: false,
    staleTime: 600_000,
    get: (asked) => authedFetch(asked),
  });
}
