export interface Point {
  readonly lat: number;
  readonly lng: number;
}

const EARTH_DIAMETER_M = 12_742_000;
const RADIANS = Math.PI / 180;

/** Along the surface of the earth. */
export function metresBetween(a: Point, b: Point): number {
  const half = (from: number, to: number) => Math.sin(((to - from) * RADIANS) / 2) ** 2;
  const h = half(a.lat, b.lat) + Math.cos(a.lat * RADIANS) * Math.cos(b.lat * RADIANS) * half(a.lng, b.lng);
  // rounding can lift it just above 1, where the arcsine has no value
  return EARTH_DIAMETER_M * Math.asin(Math.sqrt(Math.min(1, h)));
}
