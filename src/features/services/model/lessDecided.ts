import type { ServicesBootstrap } from '@/features/requests/requestsBootstrap';

/** The server's count of what waits does not know what was decided on this phone since. */
export function lessDecided(data: ServicesBootstrap, decided: number): ServicesBootstrap {
  const { approvals_waiting: waiting } = data.counts;
  if (!waiting || decided === 0) return data;
  return { ...data, counts: { approvals_waiting: Math.max(0, waiting - decided) } };
}
