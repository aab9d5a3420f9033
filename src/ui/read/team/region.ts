import type { MapRegion } from '@/platform/maps/port';

import type { MapLine } from './MapLegend';

export interface Point {
  readonly lat: number;
  readonly lng: number;
}

export interface VisitMap {
  /** Where the visit began. */
  readonly start: Point | null;
  readonly client: Point | null;
  readonly lines: readonly MapLine[];
}

/** Room around two points, as a multiple of what lies between them. */
const ROOM = 2.6;

/** A part of the map with the points well inside it; null when there are none. */
export function region(points: readonly (Point | null)[], leastSpan = 0.004): MapRegion | null {
  const places = points.filter((point) => point !== null);
  if (places.length === 0) return null;
  const [latitude, latitudeDelta] = fitted(
    places.map(({ lat }) => lat),
    leastSpan,
  );
  const [longitude, longitudeDelta] = fitted(
    places.map(({ lng }) => lng),
    leastSpan,
  );
  return { latitude, longitude, latitudeDelta, longitudeDelta };
}

function fitted(degrees: readonly number[], leastSpan: number): [middle: number, span: number] {
  const low = Math.min(...degrees);
  const high = Math.max(...degrees);
  return [(low + high) / 2, Math.max((high - low) * ROOM, leastSpan)];
}

export const coordinateOf = ({ lat, lng }: Point) => ({ latitude: lat, longitude: lng });
