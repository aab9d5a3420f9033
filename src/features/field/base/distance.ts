import { metresBetween, type Point } from '@/core/format/metresBetween';

export interface MaybePoint {
  readonly lat?: number | null;
  readonly lng?: number | null;
}

export interface ClientPlaces extends MaybePoint {
  readonly clinics?: readonly MaybePoint[] | null;
}

export const DEFAULT_GEOFENCE_M = 100;

export const pointOf = ({ lat, lng }: MaybePoint): Point | null =>
  typeof lat === 'number' && typeof lng === 'number' ? { lat, lng } : null;

/** To the nearest clinic. The pin counts only while no clinic has a place, even when it is nearer. */
export function nearestClientDistance(point: Point, client: ClientPlaces): number | null {
  const clinics = (client.clinics ?? []).flatMap((clinic) => pointOf(clinic) ?? []);
  const places = clinics.length > 0 ? clinics : [pointOf(client) ?? []].flat();
  return places.length > 0 ? Math.min(...places.map((place) => metresBetween(point, place))) : null;
}

/** "999 m", "1.2 km", "13 km". */
export function formatDistance(metres: number): string {
  const whole = Math.max(0, Math.round(metres));
  return whole < 1000 ? `${whole} m` : `${(whole / 1000).toFixed(whole < 10_000 ? 1 : 0)} km`;
}
