import { camera } from '@/platform/camera/camera';
import { openAppSettings } from '@/platform/links/openAppSettings';
import { location } from '@/platform/location/location';

export type ReadinessKey = 'location_on' | 'location_allowed' | 'location_precise' | 'camera';

export interface ReadinessCheck {
  readonly key: ReadinessKey;
  readonly ok: boolean;
  readonly blocking: boolean;
}

/** What the phone needs for a work day. It asks the employee nothing, and a question that fails counts as a no. */
export async function checkFieldReadiness(): Promise<ReadinessCheck[]> {
  const isOn = await location.servicesOn().catch(() => false);
  const place = await location.permission().catch(() => null);
  const lens = await camera.permission().catch(() => null);
  const isAllowed = place?.granted === true;
  return [
    { key: 'location_on', ok: isOn, blocking: true },
    { key: 'location_allowed', ok: isAllowed, blocking: true },
    { key: 'location_precise', ok: isAllowed && place.precise !== false, blocking: true },
    { key: 'camera', ok: lens?.granted === true, blocking: true },
  ];
}

export const readyToStart = (checks: readonly ReadinessCheck[]): boolean =>
  checks.every(({ ok, blocking }) => ok || !blocking);

/** Answers whether the system's own question was enough, or may be at the next try. */
async function askSystem(key: ReadinessKey): Promise<boolean> {
  if (key === 'location_precise') return false;
  if (key === 'location_on') return location.askForServices().then(() => true);
  const { granted, canAskAgain } = await (key === 'camera' ? camera : location).requestPermission();
  return granted || canAskAgain;
}

/** What the system will not ask for is changed in the phone's settings. */
export async function fixReadiness(key: ReadinessKey): Promise<void> {
  if (!(await askSystem(key).catch(() => false))) await openAppSettings();
}
