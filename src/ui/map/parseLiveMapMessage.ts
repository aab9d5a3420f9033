import { isRecord, numberOf } from '@/core/feature/parse';

/** What is visible: the middle, and the spans in degrees. */
interface MapRegion {
  readonly latitude: number;
  readonly longitude: number;
  readonly latitudeDelta: number;
  readonly longitudeDelta: number;
}

/** What a map page tells the app. A page that is not live knows only "ready", "error" and "select". */
export type LiveMapMessage =
  | { readonly type: 'ready' | 'tap' }
  /** The map library is not there. */
  | { readonly type: 'error' }
  | { readonly type: 'select'; readonly id: string }
  | ({ readonly type: 'region' } & MapRegion);

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

export function parseLiveMapMessage(text: string): LiveMapMessage | null {
  const message = parsed(text);
  if (!isRecord(message)) return null;
  const { type, id } = message;
  if (type === 'ready' || type === 'error' || type === 'tap') return { type };
  if (type === 'select') return typeof id === 'string' ? { type, id } : null;
  if (type !== 'region') return null;
  const latitude = numberOf(message['latitude']);
  const longitude = numberOf(message['longitude']);
  const latitudeDelta = numberOf(message['latitudeDelta']);
  const longitudeDelta = numberOf(message['longitudeDelta']);
  if (latitude === null || longitude === null || latitudeDelta === null || longitudeDelta === null) return null;
  return { type, latitude, longitude, latitudeDelta, longitudeDelta };
}
