import { quietly } from '@/core/async/quietly';
import { isRecord } from '@/core/feature/parse';
import { metresBetween } from '@/core/format/metresBetween';
import { notifications } from '@/platform/notifications/notifications';

import { pointOf } from '../base/distance';
import type { GpsPoint } from '../base/gpsRules';
import { generalJson } from './store/generalJson';

// Notices that the representative has walked away from a visit that is still open, and reminds them once.

const MIN_CALL_MS = 120_000;
const MAX_ACC_M = 50;
const STAY_M = 40;
const FAR_M = 80;
const FAR_NOW_M = 200;
const MAX_AVERAGED = 20;

interface WatchedVisit {
  readonly visitId: string;
  readonly clientId: string;
  /** In epoch milliseconds. */
  readonly startedAt: number;
  readonly lat: number | null;
  readonly lng: number | null;
  /** Of the reminder: a task without screens shows it. */
  readonly title: string;
  readonly body: string;
}

export interface CallWatchAnchor extends WatchedVisit {
  /** How many fixes the place is the mean of. */
  readonly n: number;
  /** Far fixes in a row. */
  readonly far: number;
  readonly notified: boolean;
}

type Owner = string | null | undefined;

const stored = (ownerId: string) =>
  generalJson('tarvo-call-leave-watch', ownerId, (value) =>
    isRecord(value) ? (value as unknown as CallWatchAnchor) : null,
  );

export const readAnchor = (ownerId: Owner): CallWatchAnchor | null => (ownerId ? stored(ownerId).get() : null);

export function startCallWatch(ownerId: Owner, visit: WatchedVisit): void {
  if (ownerId) stored(ownerId).set({ ...visit, n: pointOf(visit) ? 1 : 0, far: 0, notified: false });
}

/** With `visitId`, the watch of another visit goes on. */
export function stopCallWatch(ownerId: Owner, visitId?: string): void {
  if (ownerId && (!visitId || readAnchor(ownerId)?.visitId === visitId)) stored(ownerId).remove();
}

export function step(anchor: CallWatchAnchor, fix: GpsPoint): { next: CallWatchAnchor; remind: boolean } {
  const quiet = (change?: Partial<CallWatchAnchor>) => ({
    next: change ? { ...anchor, ...change } : anchor,
    remind: false,
  });
  if (anchor.notified || fix.accuracy === null || fix.accuracy > MAX_ACC_M) return quiet();
  const place = anchor.n > 0 ? pointOf(anchor) : null;
  if (!place) return quiet({ lat: fix.lat, lng: fix.lng, n: 1, far: 0 });

  const metres = metresBetween(place, fix) - fix.accuracy; // the fix gets the benefit of its error
  if (metres <= STAY_M) {
    const n = Math.min(anchor.n + 1, MAX_AVERAGED);
    const towards = (from: number, to: number) => from + (to - from) / n;
    return quiet({ lat: towards(place.lat, fix.lat), lng: towards(place.lng, fix.lng), n, far: 0 });
  }
  if (metres <= FAR_M) return quiet({ far: 0 });
  const far = anchor.far + 1;
  const remind = fix.at - anchor.startedAt >= MIN_CALL_MS && (far >= 2 || metres > FAR_NOW_M);
  return { next: { ...anchor, far, notified: remind }, remind };
}

/** The anchor, when the reminder is due now. */
export function onFix(ownerId: Owner, fix: GpsPoint): CallWatchAnchor | null {
  const anchor = readAnchor(ownerId);
  if (!ownerId || !anchor) return null;
  const { next, remind } = step(anchor, fix);
  if (next !== anchor) stored(ownerId).set(next);
  return remind ? next : null;
}

export const showCloseCallReminder = ({ title, body, clientId }: CallWatchAnchor): Promise<void> =>
  quietly(() =>
    notifications.show({ title, body, data: { kind: 'visit.close_reminder', entity_ref: `client:${clientId}` } }),
  );
