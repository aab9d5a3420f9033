import { deadline } from '@/core/async/deadline';
import { clock } from '@/platform/clock/clock';
import { location } from '@/platform/location/location';
import type { Position } from '@/platform/location/port';

/** A photo of a client's sign, with the place where it was taken. The place is null when the phone had none. */
export interface SignShot {
  readonly uri: string;
  readonly lat: number | null;
  readonly lng: number | null;
  /** In metres. */
  readonly accuracy: number | null;
  readonly mocked: boolean;
  readonly takenAt: string;
}

const FIX_MS = 10_000;
const WORST_ACCURACY_M = 100;

/** Whether its place is good enough for a client's pin. */
export const isLocated = ({ lat, lng, accuracy }: Pick<SignShot, 'lat' | 'lng' | 'accuracy'>): boolean =>
  lat !== null && lng !== null && accuracy !== null && accuracy <= WORST_ACCURACY_M;

/** A new fix: the last known one may be from the client before. */
async function fixNow(): Promise<Position | null> {
  const isAllowed = (await location.permission()).granted || (await location.requestPermission()).granted;
  return isAllowed ? deadline(location.current('high'), FIX_MS, () => null) : null;
}

export async function signShotOf(uri: string): Promise<SignShot> {
  const takenAt = new Date(clock.now()).toISOString();
  const fix = await fixNow().catch(() => null);
  return {
    uri,
    lat: fix?.coords.latitude ?? null,
    lng: fix?.coords.longitude ?? null,
    accuracy: fix?.coords.accuracy ?? null,
    mocked: fix?.mocked === true,
    takenAt,
  };
}
