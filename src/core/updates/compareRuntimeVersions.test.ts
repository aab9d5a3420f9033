import { expect, test } from 'vitest';

import { androidUpdateWanted, LATEST_ANDROID_RUNTIME } from './androidUpdate';
import { compareRuntimeVersions } from './compareRuntimeVersions';

test('runtimes go by numbers and words, and some have no order', () => {
  const pairs = [
    ['1.1.0-native-7', '1.1.0-native-8', -1],
    ['1.1.0', '1.1.0-native-8', -1],
    ['1.1.0-native-8', '1.1.0-native-08', 0],
    ['1.2.0', '1.1.0-native-8', 1],
    ['1.0.0-beta', '1.0.0-native', -1],
    ['1.1.0-native-8', '1.1.0-9', null],
    ['1..0', '1.0', null],
    ['1.0-', '1.0', null],
    ['', '1.0', null],
    [null, '1.0', null],
  ] as const;
  for (const [a, b, order] of pairs) {
    expect(compareRuntimeVersions(a, b), `${a} and ${b}`).toBe(order);
    expect(compareRuntimeVersions(b, a), `${b} and ${a}`).toBe(order === null ? null : 0 - order);
  }
});

test('only a phone that is surely behind is asked to update', () => {
  const wanted = ['1.1.0-native-7', '1.1.0', LATEST_ANDROID_RUNTIME, '1.2.0', '1.1.0-9', '', null].filter((runtime) =>
    androidUpdateWanted('android', runtime),
  );
  expect(wanted).toEqual(['1.1.0-native-7', '1.1.0']);
  expect(androidUpdateWanted('web', '1.0.0')).toBe(false);
});
