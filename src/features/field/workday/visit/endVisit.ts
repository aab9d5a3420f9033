import { hashKey } from '@tanstack/react-query';

import { orElse } from '@/core/async/quietly';
import { localFailure } from '@/core/feature/failureOf';
import type { OnlineWrite, SendEnd } from '@/core/feature/onlineWrite';
import type { WriteOutcome } from '@/core/feature/pathSource';
import { hosted } from '@/core/feature/roads';
import { captureSession, sessionStillCurrent } from '@/core/session/sessionSnapshot';
import { refuseIfViewing } from '@/core/session/view-as/viewAs';

import { pointOf } from '../../base/distance';
import { demandSameSession } from '../../base/fieldUser';
import { readRows } from '../../base/hosted';
import { invalidate } from '../../base/invalidate';
import { NEARBY_KEY } from '../../clientbook/clientKeys';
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
import { showVisitClosed } from '../store/visitQueries';
import { enqueueRpcFallback } from './editVisit';
import { fetchVisit } from './fetchVisits';

export interface EndedVisit {
  readonly visit: CrmVisit;
  readonly fields?: Partial<CallFields>;
}

/** Another phone had ended the visit, with other answers. These are not saved. */
export const ENDED_BEFORE = 'visit_ended_before';

/** To the client's pin, in whole metres. A visit's copy of the client has no clinics. */
async function measure(end: Place, client: VisitClient) {
  const params = { select: 'lat,lng,geofence_radius_m', id: `eq.${client.id}` };
  const [pin] = pointOf(client) ? [client] : await readRows('crm_clients', params).catch(() => []);
  const place = visitClientOf({ ...pin, id: client.id });
  return place && fenceOf(end, place);
}

/** The visit ends on the phone, and the outbox tells the server. */
async function endHere({ visit, fields }: EndedVisit, clientId: string): Promise<WriteOutcome> {
  refuseIfViewing();
  const session = captureSession();
  const endedAt = nowIso();
  const fix = await getCheckInFix();
  const end = fix.pos && gpsPointOf(fix.pos);
  const fence = end && visit.client && (await measure(end, visit.client));
  demandSameSession(session);

  const local = getLocalVisit(visit.id);
  if (!local || local.data.ended_at) return localFailure('conflict', ENDED_BEFORE);
  endVisitLocal(local.id, { fields, endedAt, meta: fixMarks('end', fix), end: { ...end, ...fence } });
  void recordEventPing('visit_end', end && { lat: end.lat, lng: end.lng });
  if (!end) refineVisitGpsAsync(local.id, 'end', visit.client);
  if (clientId) patchPackClient(clientId, { first_visit: false, last_visit_at: endedAt });
  return { kind: 'ok', body: local.server_id };
}

interface ServerEnd {
  readonly p_visit_id: string;
  readonly p_fields: Partial<Omit<CallFields, 'metadata'>>;
}

/** The visit as the server has it, when it has ended with these answers. */
async function findEnd({ p_visit_id: id, p_fields: sent }: ServerEnd): Promise<CrmVisit | null> {
  const stored = await fetchVisit(id);
  const answersOf = (visit: CrmVisit) =>
    hashKey([
      visit.products_discussed,
      visit.samples_given,
      visit.doctor_reaction,
      visit.notes || null,
      Date.parse(visit.next_visit_at ?? ''),
    ]);
  return stored.ended_at && answersOf(stored) === answersOf({ ...stored, ...sent }) ? stored : null;
}

/** The first end of a visit stands, and the server says nothing of it to whoever ends it again. */
async function endOnServer(path: string, sent: ServerEnd): Promise<WriteOutcome> {
  const [session, endedAt, { pos }] = [captureSession(), nowIso(), await getCheckInFix()];
  demandSameSession(session);
  const place: Partial<Place> = pos ? gpsPointOf(pos) : {};
  const outcome = await hosted('POST', path, {
    ...sent,
    p_ended_at: endedAt,
    p_end_lat: place.lat ?? null,
    p_end_lng: place.lng ?? null,
    p_end_gps_accuracy_m: place.accuracy ?? null,
  });
  if (outcome.kind !== 'ok') return outcome;
  const { ended_at: storedAt } = await fetchVisit(sent.p_visit_id);
  const isOwn = Date.parse(storedAt ?? '') === Date.parse(endedAt) || (await findEnd(sent)) !== null;
  return isOwn ? outcome : localFailure('conflict', ENDED_BEFORE);
}

/**
 * Whether the visit has lasted long enough is the screen's matter. One that was started on another phone cannot be ended
 * without a network.
 */
export function endVisit({ visit, fields = {} }: EndedVisit): OnlineWrite<ServerEnd> {
  const { metadata, ...p_fields } = fields;
  const session = captureSession();
  const clientId = visit.client_id || (visit.client?.id ?? '');
  function isOver(visitId: string | null): void {
    orElse(() => markPlannedDoneForClientToday(clientId, visitId), null);
    invalidate('planned-visits', NEARBY_KEY); // both know from the phone when there is no network
    void maybeAutoEndDay();
  }
  const write = {
    method: 'POST',
    path: '/rest/v1/rpc/crm_end_visit_by_id',
    body: { p_visit_id: visit.id, p_fields },
  } as const;

  if (getLocalVisit(visit.id)) {
    return {
      ...write,
      repeat: 'harmless',
      canWait: true,
      via: () => endHere({ visit, fields }, clientId),
      after: (end) => end.kind === 'done' && isOver(end.answer as string | null),
    };
  }
  return {
    ...write,
    repeat: { about: visit.id, look: findEnd },
    via: (_, path, sent) => endOnServer(path, sent as ServerEnd),
    after(end: SendEnd) {
      const hasEnded = end.kind === 'done' || end.kind === 'earlier';
      if (!sessionStillCurrent(session) || !(hasEnded || (end.kind === 'refused' && end.failure.code === ENDED_BEFORE)))
        return;
      showVisitClosed();
      stopCallWatch(session.userId, visit.id);
      if (!hasEnded) return;
      // that call takes no metadata, and the form's answers are in it
      if (metadata)
        enqueueRpcFallback('visit', 'crm_merge_visit_metadata', { p_visit_id: visit.id, p_patch: metadata }, visit.id);
      invalidate(MY_DAY_KEYS.plan);
      isOver(visit.id);
    },
  };
}
