import { beforeEach, expect, test, vi } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';

import type { AuthenticateOptions, BiometricCapability, BiometricResult } from './biometrics';
import { createUnlockMachine, type PasswordResult } from './unlockMachine';

const FINGER: BiometricCapability = { label: 'fingerprint', enrolled: true };

let lock: ReturnType<typeof start>;
function start() {
  const time = createFakeClock();
  const phone = { capability: FINGER, online: true, isOpen: false };
  const authenticate = vi.fn(async (_options: AuthenticateOptions): Promise<BiometricResult> => 'ok');
  const unlockWithPassword = vi.fn(async (_password: string): Promise<{ result: PasswordResult }> => ({
    result: 'ok',
  }));
  const onUnlocked = vi.fn(() => {
    phone.isOpen = true;
  });
  const machine = createUnlockMachine(
    {
      authenticate,
      capability: async () => phone.capability,
      isOnline: () => phone.online,
      unlockWithPassword,
      isUnlocked: () => phone.isOpen,
      onUnlocked,
    },
    time,
  );
  return { machine, phone, time, authenticate, unlockWithPassword, onUnlocked };
}
beforeEach(() => {
  lock = start();
});

test('it asks by itself once, and not again after the user has said no', async () => {
  const { machine, authenticate } = lock;
  authenticate.mockResolvedValue('cancelled');
  await machine.appear({ foreground: false });
  expect(authenticate).not.toHaveBeenCalled();
  await machine.appear({ foreground: true });
  await machine.appear({ foreground: true });
  expect(machine.getState()).toMatchObject({ status: 'ready', busy: false });
  expect(authenticate).toHaveBeenCalledTimes(1);
  await machine.prompt();
  machine.reset();
  await machine.appear({ foreground: true });
  expect(authenticate).toHaveBeenCalledTimes(3);
});

test.each<[BiometricResult, boolean, object]>([
  ['ok', true, { status: 'ok' }],
  ['failed', true, { status: 'failed', amberKey: 'login.not_recognised_try_again_or_use' }],
  ['failed', false, { status: 'failed', amberKey: 'login.not_recognised_try_again_or_use_passcode', offline: true }],
  ['lockout', true, { status: 'password', passwordOpen: true, amberKey: null }],
  ['unavailable', true, { status: 'password', passwordOpen: true, amberKey: null }],
])('a prompt that ends with "%s", online: %s', async (result, online, state) => {
  const { machine, phone, authenticate, onUnlocked } = lock;
  phone.online = online;
  authenticate.mockResolvedValue(result);
  expect(await machine.prompt()).toBe(result);
  expect(machine.getState()).toMatchObject({ ...state, busy: false });
  expect(onUnlocked).toHaveBeenCalledTimes(result === 'ok' ? 1 : 0);
});

test('without a finger or face on the phone, the password is asked for at once', async () => {
  const { machine, phone, authenticate } = lock;
  phone.capability = { label: 'fingerprint', enrolled: false };
  await machine.appear({ foreground: true });
  machine.useBiometric();
  expect(machine.getState()).toMatchObject({ status: 'password', passwordOpen: true });
  expect(authenticate).not.toHaveBeenCalled();
});

test('a prompt that hangs lets go after 90 s, and still opens the lock when it answers late', async () => {
  const { machine, time, authenticate, onUnlocked } = lock;
  const answers: ((result: BiometricResult) => void)[] = [];
  authenticate.mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
  const first = machine.prompt();
  expect(await machine.prompt()).toBeNull();
  await time.advance(89_999);
  expect(machine.getState().busy).toBe(true);
  await time.advance(1);
  expect([await first, machine.getState().status]).toEqual(['cancelled', 'ready']);
  const passcode = machine.usePasscode();
  await time.advance(90_000);
  expect([await passcode, machine.getState().busy]).toEqual(['cancelled', false]);
  answers[0]?.('ok');
  await time.advance(0);
  expect([machine.getState().status, onUnlocked.mock.calls.length]).toEqual(['ok', 1]);
});

test('a prompt that never comes up does not keep the password out', async () => {
  const { machine, authenticate } = lock;
  authenticate.mockReturnValue(new Promise(() => undefined));
  const prompt = machine.prompt();
  machine.usePassword();
  expect(await prompt).toBe('cancelled');
  expect(machine.getState()).toMatchObject({ status: 'password', passwordOpen: true, busy: false });
  expect(await machine.submitPassword('secret')).toBe('ok');
});

test('an answer from before a relock opens nothing', async () => {
  const { machine, time, authenticate, unlockWithPassword, onUnlocked } = lock;
  const wait = async () => {
    await time.advance(0);
    machine.reset();
  };
  authenticate.mockImplementation(async () => wait().then(() => 'ok'));
  unlockWithPassword.mockImplementation(async () => wait().then(() => ({ result: 'ok' })));
  await machine.prompt();
  await machine.usePasscode();
  await machine.submitPassword('secret');
  expect(onUnlocked).not.toHaveBeenCalled();
  expect(machine.getState()).toMatchObject({ status: 'ready', busy: false });
});

test('a lock that has closed again can be opened again, an open one needs nothing', async () => {
  const { machine, phone, time, authenticate } = lock;
  await machine.prompt();
  expect(await machine.prompt()).toBeNull();
  phone.isOpen = false;
  expect(await machine.prompt()).toBe('ok');
  expect(authenticate).toHaveBeenCalledTimes(2);
  phone.isOpen = false;
  machine.usePassword();
  await time.advance(0);
  expect([phone.isOpen, machine.getState().status]).toEqual([false, 'password']);
});

test.each<[PasswordResult, string | null]>([
  ['wrong', 'login.the_phone_number_or_password_is'],
  ['throttled', 'login.we_pause_attempts_for_a_while'],
  ['offline', 'login.tarvo_password_needs_internet'],
  ['terminal', null],
  ['try_again', 'login.try_again'],
])('a password that is answered with "%s"', async (result, passwordError) => {
  const { machine, unlockWithPassword } = lock;
  machine.usePassword();
  unlockWithPassword.mockResolvedValue({ result });
  expect(await machine.submitPassword('secret')).toBe(result);
  const offline = result === 'offline';
  expect(machine.getState()).toMatchObject({ status: 'password', passwordError, offline, busy: false });
});

test('offline the password waits, and the passcode of the phone will do', async () => {
  const { machine, phone, authenticate, unlockWithPassword } = lock;
  machine.usePassword();
  phone.online = false;
  expect(await machine.submitPassword('secret')).toBe('offline');
  expect(unlockWithPassword).not.toHaveBeenCalled();
  authenticate.mockResolvedValueOnce('cancelled');
  await machine.usePasscode();
  expect(machine.getState()).toMatchObject({ status: 'password', passwordOpen: true, offline: true });
  await machine.usePasscode();
  expect(authenticate).toHaveBeenLastCalledWith({ passcode: true });
  expect(machine.getState().status).toBe('ok');
});
