import { useQuery } from '@tanstack/react-query';

import { queryClient } from '@/core/storage/queryCache';

import { useFieldUser } from '../../base/fieldUser';
import { invalidate } from '../../base/invalidate';
import { pullPlan, readLocalPlan } from './ownPlan';

const FRESH = { staleTime: 15_000, meta: { persist: false } };

/** The employee's plan. The rows are the phone's, and never wait for the server, whose answer only updates them. */
export function usePlannedVisits(from: string, to: string) {
  const { id, enabled } = useFieldUser();
  const queryKey = ['planned-visits', id, from, to];
  const { data: rows = [] } = useQuery(
    { queryKey, queryFn: () => readLocalPlan(from, to), enabled, ...FRESH },
    queryClient,
  );
  async function pull({ signal }: { signal: AbortSignal }): Promise<true> {
    await pullPlan(id, from, to, signal);
    invalidate(queryKey);
    return true;
  }
  const server = useQuery(
    { queryKey: ['planned-visits', 'pull', id, from, to], queryFn: pull, enabled, ...FRESH },
    queryClient,
  );
  return { rows, server };
}
