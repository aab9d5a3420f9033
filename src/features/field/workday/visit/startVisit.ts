import { captureSession } from '@/core/session/sessionSnapshot';
import { refuseIfViewing } from '@/core/session/view-as/viewAs';

import { demandSameSession, demandSignedInId } from '../../base/fieldUser';
import { invalidate } from '../../base/invalidate';
import { checkStartInBackground, type FencedClient, fenceOf, fixMarks, refineVisitGpsAsync } from '../checkIn';
import { type CrmVisit, localVisitToDetail, visitClientOf } from '../crmVisit';
import { startVisitLocal } from '../localVisits';
import { allowLocation, type CheckInFix, getCheckInFix, gpsPointOf } from '../positions';
import { recordEventPing } from '../route/pings';
import { resumeShiftTracking } from '../route/tracking';

interface NewVisit {
  /** The visit also keeps its names and its type. */
  readonly client: FencedClient & { readonly id: string };
  /** The visit opens at once, and its position follows. */
  readonly deferFix?: boolean;
  /** From a caller that has checked the position already. */
  readonly prepared?: {
    readonly fix: CheckInFix;
    readonly gpsUnavailable?: boolean;
    readonly wrongPinReported?: boolean;
    readonly farStart?: boolean;
  };
}

interface StartedVisit {
  readonly visit: CrmVisit;
  /** −1 when it is not known. */
  readonly start_distance_m: number;
  readonly start_in_geofence: boolean;
}

/** The same with and without a network: the visit opens on the phone, and the outbox tells the server. */
export async function startVisit({ client, deferFix, prepared }: NewVisit): Promise<StartedVisit> {
  refuseIfViewing();
  demandSignedInId();
  const session = captureSession();
  const snapshot = visitClientOf(client);
  if (!snapshot) throw new Error('not_found');
  if (!(await allowLocation())) throw new Error('location_permission_denied');
  // an app that started without the permission, or with location off, stands as recording the route and is not
  void resumeShiftTracking();
  const fix = deferFix ? null : (prepared?.fix ?? (await getCheckInFix()));
  const start = fix?.pos ? gpsPointOf(fix.pos) : null;
  const fence = (start && fenceOf(start, client)) ?? { distanceM: -1, inGeofence: start && false };
  demandSameSession(session);

  const meta = {
    ...(fix && fixMarks('start', fix)),
    ...(prepared?.gpsUnavailable && { gps_unavailable: true }),
    ...(prepared?.wrongPinReported && { wrong_pin_reported: true }),
    ...(prepared?.farStart && { far_start: true }),
  };
  const row = startVisitLocal({ client: snapshot, start, ...fence, meta });
  if (fix) void recordEventPing('visit_start', start);
  if (!fix) checkStartInBackground(row.id, client);
  else if (!start) refineVisitGpsAsync(row.id, 'start', client);
  invalidate('crm-open-visit', 'crm-client-visits', 'local-visits-pending');
  return {
    visit: localVisitToDetail(row),
    start_distance_m: fence.distanceM,
    start_in_geofence: fence.inGeofence === true,
  };
}
