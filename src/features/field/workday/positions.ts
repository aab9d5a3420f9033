import { deadline } from '@/core/async/deadline';
import { quietly } from '@/core/async/quietly';
import type { Point } from '@/core/format/metresBetween';
import { clock } from '@/platform/clock/clock';
import { location } from '@/platform/location/location';
import type { Position, WatchOptions } from '@/platform/location/port';

import type { GpsPoint } from '../base/gpsRules';

export const GPS_FIX_TIMEOUT_MS = 10_000;
const FAST_FIX_MAX_AGE_MS = 60_000;
const FAST_FIX_ACCURACY_M = 100;
export const CHECK_IN_WINDOW_MS = 8000;
const CHECK_IN_ACCURACY_M = 30;
const PREWARM_INTERVAL_MS = 30_000;
const INSTANT_MAX_AGE_MS = 120_000;
const INSTANT_TIMEOUT_MS = 3000;

/** For the watch that the screen of an open visit runs. */
export const VISIT_WATCH_OPTIONS: WatchOptions = { accuracy: 'high', everyMs: 15_000, everyMetres: 20 };

export interface Place extends Point {
  /** In metres. */
  readonly accuracy?: number | null;
}

export interface CheckInFix {
  readonly pos: Position | null;
  /** False: the employee shares the place only roughly. */
  readonly precise: boolean | null;
  readonly mocked: boolean | null;
}

export const gpsPointOf = ({ coords, timestamp }: Position): GpsPoint => ({
  lat: coords.latitude,
  lng: coords.longitude,
  accuracy: coords.accuracy ?? null,
  at: timestamp,
});

/** A failure counts as none. */
export const recentPosition = (maxAgeMs: number, accuracyM?: number): Promise<Position | null> =>
  location.lastKnown({ maxAgeMs, accuracyM }).catch(() => null);

export const withGpsTimeout = (request: Promise<Position>, ms: number): Promise<Position> =>
  deadline(request, ms, () => {
    throw new Error('gps_timeout');
  });

/** Rejects when there is none. */
export async function getFastPosition(): Promise<Position> {
  try {
    const known = await recentPosition(FAST_FIX_MAX_AGE_MS, FAST_FIX_ACCURACY_M);
    return known ?? (await withGpsTimeout(location.current('high'), GPS_FIX_TIMEOUT_MS));
  } catch (error) {
    throw error instanceof Error ? error : new Error('gps_unavailable');
  }
}

/** For the start and the end of a day, which must not wait for satellites. */
export const getInstantPosition = async (): Promise<Position | null> =>
  (await recentPosition(INSTANT_MAX_AGE_MS)) ??
  withGpsTimeout(location.current('balanced'), INSTANT_TIMEOUT_MS).catch(() => null);

/** Asks the employee when it has to. */
export const allowLocation = async (): Promise<boolean> =>
  (await location.permission()).granted || (await location.requestPermission()).granted;

const accuracyOf = (position: Position): number => position.coords.accuracy ?? Infinity;

/** The best fix of a few seconds; a good one ends them early. */
function watchForBest(): Promise<Position | null> {
  return new Promise((resolve) => {
    let best: Position | null = null;
    let isOver = false;
    let endWatch: (() => void) | null = null;
    const cancelTimer = clock.after(CHECK_IN_WINDOW_MS, stop);

    function stop(): void {
      if (isOver) return;
      isOver = true;
      cancelTimer();
      resolve(best);
      endWatch?.();
    }
    function hear(position: Position): void {
      if (!best || accuracyOf(position) < accuracyOf(best)) best = position;
      if (accuracyOf(position) <= CHECK_IN_ACCURACY_M) stop();
    }
    async function start(): Promise<void> {
      endWatch = await location.watch({ accuracy: 'navigation', everyMs: 1000, everyMetres: 0 }, hear);
      if (isOver) endWatch(); // the first fix can come before the handle
    }
    start().catch(stop);
  });
}

/**
 * Never rejects. A watch gives no old fixes, so nobody looks at their age. By the clock every one would be too old on a
 * phone that is a minute ahead of the satellites, and on one that was put away meanwhile, where the timer waits.
 */
export async function getCheckInFix(): Promise<CheckInFix> {
  const permission = await location.permission().catch(() => null);
  const pos = await watchForBest();
  return { pos, precise: permission?.precise ?? null, mocked: pos?.mocked ?? null };
}

let warmedAt = -Infinity;

/** Wakes the receiver while the employee confirms the end of a visit. It asks for no permission. */
export function prewarmGps(): void {
  if (Math.abs(clock.now() - warmedAt) < PREWARM_INTERVAL_MS) return;
  warmedAt = clock.now();
  void quietly(async () => {
    if ((await location.permission()).granted) await withGpsTimeout(location.current('high'), GPS_FIX_TIMEOUT_MS);
  });
}
