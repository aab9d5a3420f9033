import { expect, test } from 'vitest';

import { biometricStepModel, turnOnBiometrics } from './biometricStep';

test.each([
  ['already on', { label: null, enrolled: false }, true, 'already_on', 'login.biometrics_already_on'],
  ['no sensor', { label: null, enrolled: false }, false, 'unavailable', 'login.biometrics_not_available_title'],
  ['no finger', { label: 'fingerprint', enrolled: false }, false, 'not_enrolled', 'login.biometrics_not_set_up_title'],
  ['ready', { label: 'fingerprint', enrolled: true }, false, 'offer', 'login.next_time_open_tarvo_with_one_touch'],
  ['a face', { label: 'face_id', enrolled: true }, false, 'offer', 'login.next_time_open_tarvo_with_one'],
] as const)('%s', (_, capability, isOn, mode, titleKey) => {
  expect(biometricStepModel(capability, isOn)).toMatchObject({ mode, titleKey });
});

test('only a finger that was recognised leads on', async () => {
  const fail = () => Promise.reject(new Error('no prompt'));
  const answers = [async () => 'on', async () => 'failed', async () => 'unavailable', fail];
  expect(await Promise.all(answers.map(turnOnBiometrics))).toEqual(['advance', 'stay', 'stay', 'stay']);
});
