import { listOf, numberOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';
import type { MapPoint } from '@/ui/map/mapPin';

function pointOf(lat: unknown, lng: unknown): MapPoint | null {
  const [north, east] = [numberOf(lat), numberOf(lng)];
  return north === null || east === null ? null : [north, east];
}

const parsePoint = (pair: unknown) => (Array.isArray(pair) ? pointOf(pair[0], pair[1]) : null);

function parseEnd(value: unknown) {
  const { lat, lng, at } = recordOf(value);
  return value ? { place: pointOf(lat, lng), at: textOf(at) } : null;
}

function parseStop(value: unknown) {
  const { source, visit_id, client_name, start_at, lat, lng, flagged } = recordOf(value);
  const id = textOf(visit_id);
  if (!id) return null;
  const key = `${textOf(source)}:${id}`;
  return {
    key,
    name: trimmedOf(client_name),
    at: textOf(start_at),
    place: pointOf(lat, lng),
    flagged: flagged === true,
  };
}

export function parseDayRoute(body: unknown) {
  const { start, end, stops, path } = recordOf(body);
  if (!Array.isArray(stops)) return null;
  return {
    start: parseEnd(start),
    end: parseEnd(end),
    stops: listOf(stops, parseStop),
    path: Array.isArray(path) ? path.map(parsePoint).filter((point) => point !== null) : [],
  };
}

export type DayRoute = NonNullable<ReturnType<typeof parseDayRoute>>;
