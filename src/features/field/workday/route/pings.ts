import { singleFlight } from '@/core/async/once';
import { orElse } from '@/core/async/quietly';
import { isRecord, listOf } from '@/core/feature/parse';
import { DEVICE_ID_KEY } from '@/core/session/device';
import { isCrmWorkAllowed } from '@/core/session/entitlements';
import { captureSession, sessionStillCurrent } from '@/core/session/sessionSnapshot';
import { storage } from '@/core/storage/storage';
import { isoTime } from '@/core/storage/vault';
import { splitPingsByOwner } from '@/core/sync/policy';
import type { Position } from '@/platform/location/port';

import { crmPost } from '../../base/crmBff';
import { gpsPointOf, type Place, recentPosition } from '../positions';
import { nowIso } from '../store/fieldRows';
import { generalJson } from '../store/generalJson';
import { getCurrentShiftIds, getTrackedRep } from './trackedRep';

const MAX_PINGS_PER_UPLOAD = 200;
const EVENT_MAX_AGE_MS = 60_000;

type Activity = 'shift_start' | 'shift_end' | 'visit_start' | 'visit_end';

/** One point of a route that the server does not have yet. */
export interface LocationPing {
  readonly shift_id: string | null;
  readonly shift_client_uuid: string | null;
  readonly rep_id: string;
  readonly recorded_at: string;
  readonly lat: number;
  readonly lng: number;
  readonly accuracy_m: number | null;
  readonly speed_mps: number | null;
  readonly heading_deg: number | null;
  readonly altitude_m: number | null;
  readonly device_id: string | null;
  readonly mocked?: boolean | null;
  readonly activity_type?: Activity;
}

const stored = (repId: string | null) =>
  generalJson<readonly LocationPing[]>('tarvo-pending-pings', repId, (value) =>
    listOf(value, (ping) => (isRecord(ping) ? (ping as unknown as LocationPing) : null)),
  );

/** The points of the route that the server lacks, the oldest first. */
export const getPendingPings = (repId = getTrackedRep()): readonly LocationPing[] => stored(repId).get() ?? [];
export const setPendingPings = (pings: readonly LocationPing[], repId = getTrackedRep()): void =>
  void stored(repId).set(pings);

function append(
  repId: string,
  points: readonly Omit<LocationPing, `shift_${string}` | 'rep_id' | 'device_id'>[],
): void {
  const { shiftId, shiftUuid } = getCurrentShiftIds(repId);
  const deviceId = orElse(() => storage.getString(DEVICE_ID_KEY) ?? null, null);
  const common = { shift_id: shiftId, shift_client_uuid: shiftUuid, rep_id: repId, device_id: deviceId };
  setPendingPings([...getPendingPings(repId), ...points.map((point) => ({ ...common, ...point }))], repId);
}

export function recordFixes(repId: string, positions: readonly Position[]): void {
  append(
    repId,
    positions.map(({ coords, timestamp, mocked = null }) => ({
      recorded_at: isoTime(timestamp),
      lat: coords.latitude,
      lng: coords.longitude,
      accuracy_m: coords.accuracy,
      speed_mps: coords.speed,
      heading_deg: coords.heading,
      altitude_m: coords.altitude,
      mocked,
    })),
  );
}

async function lastPlace(): Promise<Place | null> {
  const position = await recentPosition(EVENT_MAX_AGE_MS);
  return position && gpsPointOf(position);
}

/** Marks the route where a day or a visit starts or ends. Without any place there is no mark. Never rejects. */
export async function recordEventPing(activity: Activity, given?: Place | null): Promise<void> {
  const repId = getTrackedRep();
  if (!isCrmWorkAllowed() || !repId) return;
  const place = given ?? (await lastPlace());
  if (!place || getTrackedRep() !== repId) return;
  const { lat, lng, accuracy = null } = place;
  const unknown = { speed_mps: null, heading_deg: null, altitude_m: null };
  append(repId, [{ recorded_at: nowIso(), lat, lng, accuracy_m: accuracy, ...unknown, activity_type: activity }]);
}

const toWire = ({ recorded_at: at, lat, lng, accuracy_m, speed_mps, heading_deg, mocked }: LocationPing) => ({
  at,
  lat,
  lng,
  accuracy_m: accuracy_m ?? null,
  speed_mps: speed_mps ?? null,
  heading_deg: heading_deg ?? null,
  mocked: mocked ?? null,
});

/** From the queue as it is stored now: the task may have added to it during the request. */
function dropOldest(repId: string, count: number): void {
  const { mine, foreign } = splitPingsByOwner(getPendingPings(repId), repId);
  setPendingPings([...foreign, ...mine.slice(count)], repId);
}

/** Sends the signed-in employee's points, oldest first, until a request fails. */
export const flushPendingPings = singleFlight(async (): Promise<{ uploaded: number; remaining: number }> => {
  const session = captureSession();
  const repId = session.userId;
  if (!repId) return { uploaded: 0, remaining: 0 };
  const queue = getPendingPings(repId);
  if (!isCrmWorkAllowed()) return { uploaded: 0, remaining: queue.length };

  const { mine, foreign } = splitPingsByOwner(queue, repId);
  if (foreign.length > 0) {
    console.warn(`[shifts] ${foreign.length} queued pings are not owned by the signed-in rep — not uploading them`);
  }
  let uploaded = 0;
  while (uploaded < mine.length && sessionStillCurrent(session)) {
    const batch = mine.slice(uploaded, uploaded + MAX_PINGS_PER_UPLOAD);
    try {
      await crmPost('/field/pings', { pings: batch.map(toWire) });
    } catch {
      break;
    }
    dropOldest(repId, batch.length);
    uploaded += batch.length;
  }
  return { uploaded, remaining: queue.length - uploaded };
});
