import { isEntitled, NotEntitledError } from '@/core/session/entitlements';
import { captureSession } from '@/core/session/sessionSnapshot';
import { refuseIfViewing } from '@/core/session/view-as/viewAs';

import { demandSameSession, demandSignedInId } from '../../base/fieldUser';
import { allowLocation, getInstantPosition, gpsPointOf } from '../positions';
import { recordEventPing } from '../route/pings';
import { startShiftTracking } from '../route/tracking';
import { showShift } from './currentShift';
import { NOWHERE, startShiftLocal } from './localShifts';
import { localShiftToRow, type ShiftRow } from './shiftRow';

/** The day opens also without a position, and without the recording of its route. */
export async function startDay(): Promise<ShiftRow> {
  refuseIfViewing();
  if (!isEntitled('crm')) throw new NotEntitledError('crm');
  const repId = demandSignedInId();
  const session = captureSession();
  const position = (await allowLocation().catch(() => false)) ? await getInstantPosition() : null;
  const place = position && gpsPointOf(position);
  demandSameSession(session);

  const row = startShiftLocal(place ?? NOWHERE);
  const day = localShiftToRow(row, repId);
  showShift(repId, day);
  const tracking = await startShiftTracking({ shiftId: row.server_id, shiftClientUuid: row.id, repId });
  if (!tracking.ok) console.warn('[shift] tracking did not start:', tracking.reason);
  if (place) void recordEventPing('shift_start', place);
  return day;
}
