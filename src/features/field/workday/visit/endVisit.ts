import { orElse } from '@/core/async/quietly';
import { captureSession } from '@/core/session/sessionSnapshot';
import { refuseIfViewing } from '@/core/session/view-as/viewAs';

import { pointOf } from '../../base/distance';
import { demandSameSession } from '../../base/fieldUser';
import { callRpc, readRows } from '../../base/hosted';
import { invalidate } from '../../base/invalidate';
import { patchPackClient } from '../../clientbook/fieldPack';
import { stopCallWatch } from '../callWatch';
import { fenceOf, fixMarks, refineVisitGpsAsync } from '../checkIn';
import { type CallFields, type CrmVisit, type VisitClient, visitClientOf } from '../crmVisit';
import { maybeAutoEndDay } from '../dayAutoEnd';
import { endVisitLocal, getLocalVisit } from '../localVisits';
import { MY_DAY_KEYS } from '../myDayKeys';
import { markPlannedDoneForClientToday } from '../plannedVisits';
import { getCheckInFix, gpsPointOf, type Place } from '../positions';
import { recordEventPing } from '../route/pings';
import { nowIso } from '../store/fieldRows';
import { enqueueRpcFallback } from './editVisit';
import { showVisitClosed } from './visitQueries';

export interface EndedVisit {
  readonly visit: CrmVisit;
  readonly fields?: Partial<CallFields>;
}

/** To the client's pin, in whole metres. A visit's copy of the client has no clinics. */
async function measure(end: Place, client: VisitClient) {
  const params = { select: 'lat,lng,geofence_radius_m', id: `eq.${client.id}` };
  const [pin] = pointOf(client) ? [client] : await readRows('crm_clients', params).catch(() => []);
  const place = visitClientOf({ ...pin, id: client.id });
  return place && fenceOf(end, place);
}

/** A visit that was started on another phone. It cannot be ended without a network. */
async function endOnServer({ visit, fields = {} }: EndedVisit, end: Place | null): Promise<void> {
  const { metadata, ...callFields } = fields;
  const session = captureSession();
  await callRpc('crm_end_visit_by_id', {
    p_visit_id: visit.id,
    p_ended_at: nowIso(),
    p_end_lat: end?.lat ?? null,
    p_end_lng: end?.lng ?? null,
    p_end_gps_accuracy_m: end?.accuracy ?? null,
    p_fields: callFields,
  });
  demandSameSession(session);
  // that call takes no metadata, and the form's answers are in it
  if (metadata)
    enqueueRpcFallback('visit', 'crm_merge_visit_metadata', { p_visit_id: visit.id, p_patch: metadata }, visit.id);
  showVisitClosed();
  invalidate(MY_DAY_KEYS.plan);
}

/** Whether the visit has lasted long enough is the screen's matter. */
export async function endVisit({ visit, fields }: EndedVisit): Promise<void> {
  refuseIfViewing();
  const session = captureSession();
  const endedAt = nowIso();
  const clientId = visit.client_id || (visit.client?.id ?? '');
  const fix = await getCheckInFix();
  const end = fix.pos && gpsPointOf(fix.pos);
  const fence = end && visit.client && (await measure(end, visit.client));
  demandSameSession(session);

  const local = getLocalVisit(visit.id);
  if (local) {
    endVisitLocal(local.id, { fields, endedAt, meta: fixMarks('end', fix), end: { ...end, ...fence } });
    void recordEventPing('visit_end', end && { lat: end.lat, lng: end.lng });
    if (!end) refineVisitGpsAsync(local.id, 'end', visit.client);
    if (clientId) patchPackClient(clientId, { first_visit: false, last_visit_at: endedAt });
  } else {
    await endOnServer({ visit, fields }, end);
    stopCallWatch(session.userId, visit.id);
  }
  orElse(() => markPlannedDoneForClientToday(clientId, local ? local.server_id : visit.id), null);
  invalidate('planned-visits');
  void maybeAutoEndDay();
}
