import { afterEach, expect, test } from 'vitest';

import { LAST_ACTIVE_KEY, RELOCK_MS, useLockStore } from '@/core/lock/lockStore';
import { writeGrace } from '@/core/session/grace';
import { useAuthStore } from '@/core/session/sessionStore';
import { saveProgress } from '@/core/session/setup/setupProgress';
import { useVaultStatus } from '@/core/session/vaultStatus';
import { deleteVaultKey } from '@/core/storage/keyStore';
import { bootKv, destroyVaultKv, getVaultKv } from '@/core/storage/storage';

import { gateInputs, predictGateOnLaunch } from './gateInputs';
import { requiredGate } from './gateRoute';

const NOW = Date.UTC(2026, 3, 5, 6);

function signIn(id: string): void {
  const user = { id, must_change_pw: false } as NonNullable<ReturnType<typeof useAuthStore.getState>['user']>;
  const none = { permissions: null, brands: [], accessToken: null, refreshToken: null };
  useAuthStore.getState().setSession({ ...none, user, sessionKind: 'card' });
}

afterEach(() => {
  useAuthStore.getState().logout();
  useVaultStatus.setState(useVaultStatus.getInitialState(), true);
  useLockStore.setState(useLockStore.getInitialState(), true);
  bootKv.remove(LAST_ACTIVE_KEY);
  destroyVaultKv();
  deleteVaultKey();
});

test('the inputs are another record only when one of them has changed', () => {
  signIn('1003');
  const before = gateInputs();
  useAuthStore.getState().setAccessToken('token');
  useVaultStatus.setState({ libraryPendingBytes: 5 });
  expect(gateInputs()).toBe(before);
  useVaultStatus.setState({ signedOut: { reason: 'revoked', wipe: 'none' } });
  expect(gateInputs()).toEqual({ ...before, signedIn: false });
});

test('set-up goes on where this employee has left it', () => {
  signIn('1003');
  saveProgress(getVaultKv(), '1003', 'library');
  expect(gateInputs().setupStep).toBe('language'); // read when the employee came
  useAuthStore.getState().logout();
  expect(gateInputs().setupStep).toBe('language');
  signIn('1003');
  expect(requiredGate(gateInputs())).toBe('/setup/library');

  saveProgress(getVaultKv(), '1003', 'tour');
  useLockStore.setState({ appLocked: true });
  gateInputs();
  useLockStore.setState({ appLocked: false });
  expect(requiredGate(gateInputs())).toBe('/setup/tour');
});

test('a start foresees its gate from what the phone has kept', () => {
  expect(predictGateOnLaunch(NOW)).toBe(true);
  signIn('1003');
  useAuthStore.setState({ firstRunVersion: 2 });
  expect(predictGateOnLaunch(NOW)).toBe(true); // no grant of offline use
  writeGrace({ until: NOW + 1000, lenMs: 1000, maxServerTime: NOW });
  expect([predictGateOnLaunch(NOW), predictGateOnLaunch(NOW + 1001)]).toEqual([false, true]);
  useAuthStore.setState({ biometricEnabled: true });
  bootKv.set(LAST_ACTIVE_KEY, NOW - RELOCK_MS);
  expect([predictGateOnLaunch(NOW - 1), predictGateOnLaunch(NOW)]).toEqual([false, true]);
  useVaultStatus.setState({ signedOut: { reason: 'revoked', wipe: 'none' } });
  expect(predictGateOnLaunch(NOW - 1)).toBe(true);
});
