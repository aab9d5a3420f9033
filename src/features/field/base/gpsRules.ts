import { metresBetween, type Point } from '@/core/format/metresBetween';

export const GPS_MAX_ACCURACY_M = 150;
const GPS_JUMP_MIN_M = 1000;
const GPS_JUMP_MIN_KMH = 150;
export const GPS_JUMP_WINDOW_MS = 600_000;
const FAR_START_M = 150;

/** Where the phone was, and when in epoch milliseconds. */
export interface GpsAnchor extends Point {
  readonly at: number;
}

export interface GpsPoint extends GpsAnchor {
  /** In metres. */
  readonly accuracy: number | null;
}

export type GpsVerdict =
  | { readonly unavailable: false }
  | { readonly unavailable: true; readonly reason: 'no_fix' | 'low_accuracy' | 'jump' };

function isJump(fix: GpsAnchor, anchor: GpsAnchor): boolean {
  const ms = fix.at - anchor.at;
  if (!(ms > 0 && ms <= GPS_JUMP_WINDOW_MS)) return false;
  const metres = metresBetween(anchor, fix);
  return metres > GPS_JUMP_MIN_M && metres / 1000 / (ms / 3_600_000) > GPS_JUMP_MIN_KMH;
}

/** Whether a fix can be trusted. `anchor` is a place where the phone was before. */
export function judgeGps(fix: GpsPoint | null, anchor: GpsAnchor | null): GpsVerdict {
  if (!fix) return { unavailable: true, reason: 'no_fix' };
  if ((fix.accuracy ?? 0) > GPS_MAX_ACCURACY_M) return { unavailable: true, reason: 'low_accuracy' };
  return anchor && isJump(fix, anchor) ? { unavailable: true, reason: 'jump' } : { unavailable: false };
}

/** A pin that nobody has confirmed may be what is far away. */
export const isFarStart = (distanceM: number | null, verified: boolean | null | undefined): boolean =>
  verified === true && distanceM !== null && distanceM > FAR_START_M;
