import { useQueryRead } from '@/core/feature/useQueryRead';

import { RQ_ME_KEY } from './to-owner/reads';
import { fetchSummary, storedSummary } from './to-owner/storedSummary';
import { EMPTY_RQ, type RqSummary } from './to-owner/summary';

const FRESH_MS = 5 * 60_000;

/** What the employee may ask the owner for, what waits for the owner, and what became of the employee's own requests. */
export function useRqMe(enabled = true): RqSummary {
  const { data } = useQueryRead(
    {
      queryKey: RQ_ME_KEY,
      queryFn: fetchSummary,
      enabled,
      staleTime: FRESH_MS,
      retry: false,
      initialData: () => storedSummary()?.summary,
      initialDataUpdatedAt: () => storedSummary()?.at,
      meta: { persist: false },
    },
    { isFromPhone: ({ isStored }) => isStored === true },
  );
  return data ?? EMPTY_RQ;
}
