import { expect, test } from 'vitest';

import { canUseNativeMaps, loadNativeMaps } from './loadNativeMaps';

const config = (apiKey: unknown) => ({ android: { config: { googleMaps: { apiKey } } } });

test("the phone's own maps need a key on Android, and a package that loads", () => {
  const android = [config('AIza'), config('  '), config(7), {}, null].map((app) => canUseNativeMaps('android', app));
  expect(android).toEqual([true, false, false, false, false]);
  expect([canUseNativeMaps('ios', null), canUseNativeMaps('web', config('AIza'))]).toEqual([true, false]);
  const broken = () => {
    throw new Error('not in this build');
  };
  expect([loadNativeMaps('ios', null, () => 'maps'), loadNativeMaps('ios', null, broken)]).toEqual(['maps', null]);
  expect(loadNativeMaps('android', null, () => 'maps')).toBeNull();
});
