import { recordOf } from '@/core/feature/parse';
import { queryClient } from '@/core/storage/queryCache';
import { listLocal } from '@/core/sync/outbox/localRows';

import { crmBff } from '../../base/crmBff';
import { invalidate } from '../../base/invalidate';
import { localMidnight } from '../../base/localDays';
import { findLocalShift, getOpenLocalShiftToday, type LocalShift, SHIFTS } from './localShifts';
import { localShiftToRow, serverShiftToRow, type ShiftRow } from './shiftRow';

export const currentShiftKey = (repId: string) => ['current-shift', repId] as const;

export const invalidateShiftQueries = (): void => invalidate('current-shift', 'shift-history');

export const cachedShift = (repId: string): ShiftRow | null =>
  queryClient.getQueryData<ShiftRow | null>(currentShiftKey(repId)) ?? null;

/** What the phone has just done shows at once: without a network no new answer would replace the old one. */
export function showShift(repId: string, day: ShiftRow | null): void {
  queryClient.setQueryData(currentShiftKey(repId), day);
  invalidateShiftQueries();
}

export function localShiftToday(repId: string): ShiftRow | null {
  const open = getOpenLocalShiftToday();
  return open && localShiftToRow(open, repId);
}

/** By the time too: after a lost answer the phone does not know what the server calls the day that it has ended. */
function hasEndedHere({ id, started_at: startedAt }: ShiftRow): boolean {
  const endsIt = (endedAt: string | null) => Date.parse(endedAt ?? '') >= Date.parse(startedAt);
  return (
    Boolean(findLocalShift(id)?.data.ended_at) ||
    listLocal<LocalShift>(SHIFTS, 'pending').some(({ data }) => endsIt(data.ended_at))
  );
}

const isRunning = (day: ShiftRow): boolean =>
  Date.parse(day.started_at) >= localMidnight().getTime() && !hasEndedHere(day);

/** The day that is open today. The phone is asked after the server: it may have changed during the request. */
export async function fetchCurrentShift(repId: string): Promise<ShiftRow | null> {
  let body: unknown;
  try {
    body = await crmBff('/field/day');
  } catch (error) {
    const local = localShiftToday(repId);
    const shown = cachedShift(repId);
    // a failed query keeps what it had, and that may be a day which is over
    if (local || (shown && !isRunning(shown))) return local;
    throw error;
  }
  const open = serverShiftToRow(recordOf(body)['open'], repId);
  return open && isRunning(open) ? open : localShiftToday(repId);
}
