import type { ServicesBootstrap } from '@/features/requests/requestsBootstrap';

/** The server's counts of what waits do not know what was decided on this phone since. */
export function lessDecided(data: ServicesBootstrap, decided: number): ServicesBootstrap {
  const { approvals_waiting: waiting } = data.counts;
  if (!waiting || decided === 0) return data;
  const left = Math.max(0, waiting - decided);
  const queue = { ...data.today.hr_queue, overdue_2d: Math.min(data.today.hr_queue.overdue_2d, left) };
  return { ...data, counts: { approvals_waiting: left }, today: { ...data.today, hr_queue: queue } };
}
