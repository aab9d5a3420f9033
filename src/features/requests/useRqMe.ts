import { useQuery } from '@tanstack/react-query';

import { queryClient } from '@/core/storage/queryCache';

import { RQ_ME_KEY } from './rq/reads';
import { fetchSummary, storedSummary } from './rq/storedSummary';
import { EMPTY_RQ, type RqSummary } from './rq/summary';

const FRESH_MS = 5 * 60_000;

/** For a pull: no sync brings the summary, and it counts as fresh for minutes. */
export const refreshRqMe = (): Promise<void> => queryClient.invalidateQueries({ queryKey: RQ_ME_KEY });

/** What the employee may ask the owner for, what waits for the owner, and what became of the employee's own requests. */
export function useRqMe(enabled = true): RqSummary {
  const { data } = useQuery(
    {
      queryKey: RQ_ME_KEY,
      queryFn: fetchSummary,
      enabled,
      staleTime: FRESH_MS,
      retry: false,
      // the stored copy that answered without a network counts as fresh
      refetchOnReconnect: 'always',
      initialData: () => storedSummary()?.summary,
      initialDataUpdatedAt: () => storedSummary()?.at,
      meta: { persist: false },
    },
    queryClient,
  );
  return data ?? EMPTY_RQ;
}
