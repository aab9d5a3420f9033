import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import type { BiometricCapability, BiometricResult } from '@/core/lock/biometrics';
import { createUnlockMachine, type PasswordResult } from '@/core/lock/unlockMachine';

import { UnlockBody } from './UnlockBody';

const FINGER: BiometricCapability = { label: 'fingerprint', enrolled: true };
const FACE: BiometricCapability = { label: 'face_id', enrolled: true };

async function open(capability: BiometricCapability, purpose: 'app' | 'sensitive' = 'app') {
  const phone = {
    isOnline: true,
    finger: 'failed' as BiometricResult,
    password: vi.fn<(typed: string) => PasswordResult>(() => 'wrong'),
  };
  const machine = createUnlockMachine({
    capability: async () => capability,
    authenticate: async () => phone.finger,
    isOnline: () => phone.isOnline,
    unlockWithPassword: async (typed) => ({ result: phone.password(typed) }),
    onUnlocked: () => undefined,
  });
  await act(async () => void render(<UnlockBody machine={machine} foreground={false} purpose={purpose} />));
  return { phone, machine };
}
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));
const field = () => screen.getByLabelText<HTMLInputElement>('login.password');
const alert = () => screen.queryByRole('alert')?.textContent;

test('a typed password outlives a refusal and a lost network, and not the panel', async () => {
  const { phone, machine } = await open(FINGER);
  await press('common.use_password_instead');
  fireEvent.change(field(), { target: { value: 'baghdad' } });
  await press('login.unlock');
  expect([phone.password.mock.calls, alert()]).toEqual([[['baghdad']], 'login.the_phone_number_or_password_is']);

  phone.isOnline = false;
  act(machine.refreshOnline);
  expect(screen.getByRole('button', { name: 'login.use_phone_passcode' })).toBeTruthy();
  phone.isOnline = true;
  act(machine.refreshOnline);
  expect(field().value).toBe('baghdad');

  await press('login.use_fingerprint_instead');
  await press('common.use_password_instead');
  expect(field().value).toBe('');
});

test.each([
  ['app', 'login.try_face_id_again'],
  ['sensitive', 'payroll.try_face_id_again'],
] as const)('after a face that was not recognised, %s offers another try', async (purpose, again) => {
  await open(FACE, purpose);
  await press('login.unlock_with_face_id');
  expect([alert(), screen.queryByRole('button', { name: again }) !== null]).toEqual([
    'login.not_recognised_try_again_or_use',
    true,
  ]);
});

test('a phone without a finger or face in it asks for the password at once', async () => {
  await open({ label: 'fingerprint', enrolled: false });
  expect(screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'))).toEqual([
    'login.show_password',
    'login.unlock',
  ]);
});
