import { twoDigits } from '@/core/format/dates';
import { baghdadDay } from '@/core/format/days';
import { clock } from '@/platform/clock/clock';

export const MIN_VISIT_MS = 120_000;

export interface VisitSummary {
  /** Absent: the record counts for any client. */
  readonly client_id?: string | null;
  readonly status?: string | null;
  readonly started_at: string;
  readonly ended_at?: string | null;
}

/** How long it is until the visit may end. */
export function endWaitMs(startedAt: string | null | undefined, now = clock.now()): number {
  const passed = now - Date.parse(startedAt ?? '');
  // a start that lies further ahead: the phone's clock was set back since, and the visit could not end for hours
  if (Number.isNaN(passed) || passed < -MIN_VISIT_MS) return 0;
  return Math.max(0, MIN_VISIT_MS - Math.max(0, passed));
}

/** "1:05" */
export function formatCountdown(ms: number): string {
  const seconds = Math.max(0, Math.ceil(ms / 1000));
  return `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`;
}

const isCompleted = ({ status, ended_at: endedAt }: VisitSummary): boolean =>
  status === 'completed' || (Boolean(endedAt) && status !== 'cancelled' && status !== 'in-progress');

/** A client is visited once a day, by Baghdad's calendar. */
export function hasCompletedVisitToday(visits: readonly VisitSummary[], clientId: string, now = clock.now()): boolean {
  const today = baghdadDay(now);
  return visits.some(
    (visit) =>
      (visit.client_id || clientId) === clientId && isCompleted(visit) && baghdadDay(visit.started_at) === today,
  );
}
