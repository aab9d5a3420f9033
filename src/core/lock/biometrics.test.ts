import { expect, test } from 'vitest';

import { appState } from '@/platform/app-state/appState.node';
import { createBiometrics } from '@/platform/biometrics/memoryBiometrics';
import type { BiometricKind } from '@/platform/biometrics/port';

import { createBiometricCheck } from './biometrics';

function phone() {
  const biometrics = createBiometrics();
  return { biometrics, ...createBiometricCheck(biometrics) };
}

test.each<[string, BiometricKind[], string | null]>([
  ['android', ['face'], 'fingerprint'],
  ['android', [], null],
  ['ios', ['fingerprint', 'face'], 'face_id'],
  ['ios', ['fingerprint'], 'touch_id'],
  ['ios', ['iris'], null],
])('on %s, %j is called %s', async (platform, kinds, label) => {
  const { biometrics, capability } = phone();
  biometrics.supported = kinds;
  biometrics.enrolled = false;
  expect(await capability(platform)).toEqual({ label, enrolled: false });
});

test('a phone that cannot say what it has, has nothing', async () => {
  const { biometrics, capability } = phone();
  biometrics.kinds = () => Promise.reject(new Error('no module'));
  expect(await capability()).toEqual({ label: null, enrolled: false });
});

test('every answer of the prompt has a meaning', async () => {
  const { biometrics, authenticate } = phone();
  const meanings = {
    cancelled: ['user_cancel', 'system_cancel', 'app_cancel'],
    lockout: ['lockout'],
    unavailable: ['not_enrolled', 'passcode_not_set', 'not_available', 'user_fallback'],
    failed: ['authentication_failed', 'timeout'],
  };
  for (const [meaning, codes] of Object.entries(meanings)) {
    for (const code of codes) {
      biometrics.answer = code;
      expect(await authenticate()).toBe(meaning);
    }
  }
  biometrics.answer = null;
  expect(await authenticate({ passcode: true })).toBe('ok');
  expect(biometrics.prompts.at(-1)).toMatchObject({ passcode: true });
  biometrics.authenticate = () => Promise.reject(new Error('no activity'));
  expect(await authenticate()).toBe('unavailable');
});

test('who has left the app before the phone could ask is not waited for', async () => {
  const { biometrics, authenticate } = phone();
  biometrics.authenticate = () => new Promise(() => undefined);
  appState.move('background');
  const answer = authenticate();
  appState.move('active');
  expect(await answer).toBe('cancelled');
});
