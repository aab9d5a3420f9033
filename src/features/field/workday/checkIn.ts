import { quietly } from '@/core/async/quietly';
import type { JsonRecord } from '@/core/feature/parse';
import type { Point } from '@/core/format/metresBetween';
import { captureSession, sessionStillCurrent } from '@/core/session/sessionSnapshot';
import { isoTime } from '@/core/storage/vault';
import { location } from '@/platform/location/location';

import { type ClientPlaces, DEFAULT_GEOFENCE_M, nearestClientDistance } from '../base/distance';
import { GPS_JUMP_WINDOW_MS, type GpsAnchor, isFarStart, judgeGps } from '../base/gpsRules';
import { invalidate } from '../base/invalidate';
import { hasCompletedVisitToday, type VisitSummary } from '../base/visitRules';
import type { VisitPhase } from './crmVisit';
import { listLocalVisitSummaries, patchVisitGps, updateVisitLocal } from './localVisits';
import {
  allowLocation,
  type CheckInFix,
  getCheckInFix,
  getFastPosition,
  gpsPointOf,
  recentPosition,
  withGpsTimeout,
} from './positions';
import { getPendingPings, recordEventPing } from './route/pings';

// No position ever stops a visit. One that is faked, missing, implausible or far only marks it.

const START_FALLBACK_TIMEOUT_MS = 5000;

export interface FencedClient extends ClientPlaces {
  readonly geofence_radius_m?: number | null;
  /** Somebody has confirmed the pin. */
  readonly location_verified?: boolean | null;
}

export type StartCheck =
  | { readonly kind: 'ok' | 'gps_unavailable'; readonly fix: CheckInFix }
  | { readonly kind: 'far'; readonly fix: CheckInFix; readonly distM: number }
  | { readonly kind: 'mocked' };

/** Null for a client without a place. */
export function fenceOf(point: Point, client: FencedClient): { distanceM: number; inGeofence: boolean } | null {
  const distanceM = nearestClientDistance(point, client);
  if (distanceM === null) return null;
  return { distanceM, inGeofence: distanceM <= (client.geofence_radius_m ?? DEFAULT_GEOFENCE_M) };
}

/** What a visit's metadata says of its fix. */
export const fixMarks = (phase: VisitPhase, { pos, precise, mocked }: CheckInFix): JsonRecord => ({
  [`${phase}_mocked`]: mocked,
  [`${phase}_precise`]: precise,
  [`${phase}_fix_at`]: pos && isoTime(pos.timestamp),
});

/** What can be known before a start without waiting. Fails with "location_permission_denied" or "location_services_off". */
export async function quickStartCheck(
  client: { readonly id: string },
  visits: readonly VisitSummary[] = [],
): Promise<'same_day' | 'ok'> {
  if (hasCompletedVisitToday([...visits, ...listLocalVisitSummaries(client.id)], client.id)) return 'same_day';
  if (!(await allowLocation())) throw new Error('location_permission_denied');
  if (!(await location.servicesOn().catch(() => true))) throw new Error('location_services_off');
  return 'ok';
}

async function earlierPlaces(): Promise<GpsAnchor[]> {
  const known = await recentPosition(GPS_JUMP_WINDOW_MS);
  const ping = getPendingPings().at(-1);
  return [
    ...(known ? [gpsPointOf(known)] : []),
    ...(ping ? [{ lat: ping.lat, lng: ping.lng, at: Date.parse(ping.recorded_at) }] : []),
  ];
}

/** Never rejects. */
export async function locateVisitStart(client: FencedClient): Promise<StartCheck> {
  const anchors = await earlierPlaces();
  let fix = await getCheckInFix();
  if (!fix.pos) {
    const pos = await withGpsTimeout(location.current('balanced'), START_FALLBACK_TIMEOUT_MS).catch(() => null);
    fix = { ...fix, pos, mocked: pos?.mocked ?? null };
  }
  if (fix.mocked) return { kind: 'mocked' };
  const point = fix.pos && gpsPointOf(fix.pos);
  if (!point || [null, ...anchors].some((anchor) => judgeGps(point, anchor).unavailable)) {
    return { kind: 'gps_unavailable', fix };
  }
  const fence = fenceOf(point, client);
  return fence && !fence.inGeofence ? { kind: 'far', fix, distM: fence.distanceM } : { kind: 'ok', fix };
}

function startMarks(check: StartCheck, client: FencedClient): JsonRecord {
  const fix = check.kind === 'mocked' ? { pos: null, precise: null, mocked: true } : check.fix;
  return {
    ...fixMarks('start', fix),
    start_check: check.kind,
    ...(check.kind === 'gps_unavailable' && { gps_unavailable: true }),
    ...(check.kind === 'far' && { start_far_m: Math.round(check.distM) }),
    ...(check.kind === 'far' && isFarStart(check.distM, client.location_verified) && { far_start: true }),
  };
}

/** For a visit that was opened without waiting for a fix. The work goes on after the call. */
export function checkStartInBackground(visitId: string, client: FencedClient): void {
  const session = captureSession();
  void quietly(async () => {
    const check = await locateVisitStart(client);
    if (!sessionStillCurrent(session)) return;
    const point = check.kind !== 'mocked' && check.fix.pos ? gpsPointOf(check.fix.pos) : null;
    if (point) patchVisitGps(visitId, 'start', point, fenceOf(point, client) ?? { inGeofence: false });
    void recordEventPing('visit_start', point);
    updateVisitLocal(visitId, { metadata: startMarks(check, client) });
    invalidate('crm-visit');
  });
}

/** For a start or an end that was recorded without a position. The work goes on after the call. */
export function refineVisitGpsAsync(visitId: string, which: VisitPhase, client: FencedClient | null): void {
  const session = captureSession();
  void quietly(async () => {
    const position = await getFastPosition();
    if (!sessionStillCurrent(session)) return;
    if (position.mocked) updateVisitLocal(visitId, { metadata: { [`${which}_mocked`]: true } });
    const point = gpsPointOf(position);
    patchVisitGps(visitId, which, point, (client && fenceOf(point, client)) ?? {});
    invalidate('crm-visit');
  });
}
