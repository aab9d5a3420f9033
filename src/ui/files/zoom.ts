/** The closest look, and the one that a double tap gives. */
export const MAX = 5;
export const DOUBLE_TAP = 2.5;
/** Up to here a picture counts as not zoomed at all. */
const SETTLED = 1.01;

export interface Zoom {
  readonly scale: number;
  readonly tx: number;
  readonly ty: number;
}

interface Point {
  readonly x: number;
  readonly y: number;
}

/** Keeps the edge of a picture of `size` times `s` outside the edge of its stage. */
export function clampT(t: number, size: number, s: number): number {
  'worklet';
  const most = Math.max(0, (size * s - size) / 2);
  return Math.min(most, Math.max(-most, t));
}

/** `factor` and the fingers' place, counted from the middle of the stage: what lies under them stays there. */
export function pinched(start: Zoom, factor: number, at: Point): Zoom {
  'worklet';
  const scale = Math.min(MAX, Math.max(1, factor * start.scale));
  const k = scale / start.scale;
  return { scale, tx: at.x - k * (at.x - start.tx), ty: at.y - k * (at.y - start.ty) };
}

/** Where a double tap leads; `at` is counted from the middle of the stage. */
export function doubleTapped(scale: number, at: Point, w: number, h: number): Zoom {
  'worklet';
  if (scale > SETTLED) return { scale: 1, tx: 0, ty: 0 };
  return {
    scale: DOUBLE_TAP,
    tx: clampT(at.x - DOUBLE_TAP * at.x, w, DOUBLE_TAP),
    ty: clampT(at.y - DOUBLE_TAP * at.y, h, DOUBLE_TAP),
  };
}

/** Where a picture comes to rest when the fingers are gone. */
export function settled({ scale, tx, ty }: Zoom, w: number, h: number): Zoom {
  'worklet';
  if (scale <= SETTLED) return { scale: 1, tx: 0, ty: 0 };
  return { scale, tx: clampT(tx, w, scale), ty: clampT(ty, h, scale) };
}
