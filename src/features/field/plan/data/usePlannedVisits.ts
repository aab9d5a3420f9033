import { useQueryRead } from '@/core/feature/useQueryRead';

import { useFieldUser } from '../../base/fieldUser';
import { invalidate } from '../../base/invalidate';
import { pullPlan, readLocalPlan } from './ownPlan';

const NOT_STORED = { meta: { persist: false } };

/** The employee's plan. The rows are the phone's, and never wait for the server, whose answer only updates them. */
export function usePlannedVisits(from: string, to: string) {
  const { id, enabled } = useFieldUser();
  const queryKey = ['planned-visits', id, from, to];
  const { data: rows = [] } = useQueryRead({
    queryKey,
    queryFn: () => readLocalPlan(from, to),
    enabled,
    staleTime: Infinity, // every change of the rows says so
    ...NOT_STORED,
  });
  async function pull({ signal }: { signal: AbortSignal }): Promise<true> {
    await pullPlan(id, from, to, signal);
    invalidate(['planned-visits', id]); // every range: the week shows today's plan too
    return true;
  }
  const server = useQueryRead({
    queryKey: ['planned-visits', 'pull', id, from, to],
    queryFn: pull,
    enabled,
    staleTime: 15_000,
    ...NOT_STORED,
  });
  return { rows, server };
}
