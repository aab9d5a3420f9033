import { afterEach, expect, test } from 'vitest';

import { cameraUser } from '@/platform/camera/camera.node';
import { location } from '@/platform/location/location.node';

import { checkFieldReadiness, fixReadiness } from './readiness';

afterEach(() => {
  location.reset();
  cameraUser.decision = 'granted';
});

const unmet = async () => (await checkFieldReadiness()).filter(({ ok }) => !ok).map(({ key }) => key);

test.each([
  [{ services: false }, 'granted', ['location_on'], []],
  [{ services: false, acceptsServices: false }, 'granted', ['location_on'], ['location_on']],
  [{ permission: 'ask' }, 'ask', ['location_allowed', 'location_precise', 'camera'], []],
  [{ permission: 'approximate' }, 'blocked', ['location_precise', 'camera'], ['location_precise', 'camera']],
] as const)('with %o and the camera %s, %o is unmet, and after the fixes %o', async (receiver, lens, before, after) => {
  await location.set(receiver);
  cameraUser.decision = lens;
  expect(await unmet()).toEqual(before);
  for (const key of before) await fixReadiness(key);
  expect(await unmet()).toEqual(after);
});
