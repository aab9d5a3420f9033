import { quietly } from '@/core/async/quietly';
import { captureSession } from '@/core/session/sessionSnapshot';
import { refuseIfViewing } from '@/core/session/view-as/viewAs';
import { syncNow } from '@/core/sync/syncEngine';

import { demandSameSession } from '../../base/fieldUser';
import { getInstantPosition, gpsPointOf } from '../positions';
import { flushPendingPings, recordEventPing } from '../route/pings';
import { stopShiftTracking } from '../route/tracking';
import { nowIso } from '../store/fieldRows';
import { showShift } from './currentShift';
import { adoptServerShiftRow, endShiftLocal, findLocalShift, getOpenLocalShiftToday, NOWHERE } from './localShifts';
import { localShiftToRow, type ShiftRow } from './shiftRow';

interface Ending {
  readonly repId: string;
  readonly shiftId: string;
  readonly cachedShift?: ShiftRow | null;
  /** For a day that was forgotten: where the phone is now says nothing about its end. */
  readonly useNullEndCoords?: boolean;
}

export async function endDayCore({ repId, shiftId, cachedShift, useNullEndCoords }: Ending): Promise<ShiftRow> {
  refuseIfViewing(); // the recording that would stop is the viewer's own
  const session = captureSession();
  const position = useNullEndCoords ? null : await getInstantPosition();
  const place = position && gpsPointOf(position);
  demandSameSession(session);
  if (place) await recordEventPing('shift_end', place);

  // the server may have named the day before the answer to its start has reached the phone
  const day =
    findLocalShift(shiftId) ??
    getOpenLocalShiftToday() ??
    adoptServerShiftRow(cachedShift?.id === shiftId ? cachedShift : { id: shiftId, started_at: nowIso() });
  await stopShiftTracking();
  demandSameSession(session);
  const ended = endShiftLocal(day.id, place ?? NOWHERE) ?? day;
  showShift(repId, null);

  await quietly(flushPendingPings);
  void quietly(syncNow);
  return localShiftToRow(ended, repId);
}
