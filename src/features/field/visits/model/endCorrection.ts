import type { Failure } from '@/core/feature/failureOf';
import { DAY_MS } from '@/core/format/days';

import type { CrmVisit } from '../../workday/crmVisit';
import { clock } from '../../workday/visitTimes';

export const CORRECT_WINDOW_MS = 172_800_000;
export const REASON_MIN = 3;
export const REASON_MAX = 300;

const UUID = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i;

type Ended = Pick<
  CrmVisit,
  'id' | 'rep_id' | 'employee_id' | 'status' | 'started_at' | 'ended_at' | 'metadata' | 'pending_sync'
>;

export const alreadyCorrected = ({ metadata }: Ended): boolean => (metadata['end_corrected'] ?? null) !== null;

/** The phone's own id is a UUID too: a visit that the server lacks cannot be corrected there. */
export const canCorrectEnd = (visit: Ended, userId: string, nowMs: number): boolean =>
  UUID.test(visit.id) &&
  !visit.pending_sync &&
  (visit.employee_id ?? visit.rep_id) === userId &&
  visit.status === 'completed' &&
  !alreadyCorrected(visit) &&
  nowMs - Date.parse(visit.ended_at ?? '') <= CORRECT_WINDOW_MS;

/** What the form proposes. After a day or more that time of day would name another end. */
export function endToCorrect({ started_at: start, ended_at: end }: Pick<Ended, 'started_at' | 'ended_at'>): string {
  const endedAt = Date.parse(end ?? '');
  return endedAt - Date.parse(start) < DAY_MS ? clock(endedAt) : '';
}

/** A correction only shortens a visit, which may have run past midnight. */
export function newEndFromPick(
  visit: Pick<Ended, 'started_at' | 'ended_at'>,
  hour: number,
  minute: number,
): string | null {
  const [start, end] = [new Date(visit.started_at), new Date(visit.started_at)];
  end.setHours(hour, minute, 0, 0);
  if (end <= start) end.setDate(end.getDate() + 1);
  return end.getTime() < Date.parse(visit.ended_at ?? '') ? end.toISOString() : null;
}

/** Null for a refusal without words of its own. */
export function correctErrorOf({ fields }: Pick<Failure, 'fields'>) {
  const [{ field, code } = {}] = fields;
  if (code === 'too_late' || code === 'already_corrected') return code;
  if (field === 'reason') return 'reason';
  return field === 'ended_at' ? 'bad_time' : null;
}
