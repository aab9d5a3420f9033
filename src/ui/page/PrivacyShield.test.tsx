import { act, render } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';

import { noteRouteGroup, resetLaunch } from '@/core/launch/launchMarks';
import { INITIAL_LOCK, useLockStore } from '@/core/lock/lockStore';
import { useAuthStore } from '@/core/session/sessionStore';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { appState } from '@/platform/app-state/appState.node';

import { PrivacyShield } from './PrivacyShield';

afterEach(() =>
  act(() => {
    appState.move('active');
    useLockStore.setState(INITIAL_LOCK, true);
    void useAuthStore.setState({ isAuthenticated: false });
    useVaultStatus.setState(INITIAL_VAULT_STATUS, true);
    resetLaunch();
  }),
);

test('covers a signed-in app that is out of use, and one that has locked behind the user', () => {
  const { container } = render(<PrivacyShield />);
  const isCovered = () => container.childElementCount > 0;
  act(() => appState.move('background'));
  expect(isCovered()).toBe(false);
  act(() => void useAuthStore.setState({ isAuthenticated: true }));
  expect(isCovered()).toBe(true);
  act(() => appState.move('active'));
  expect(isCovered()).toBe(false);

  act(() => useLockStore.setState({ appLocked: true }));
  expect(isCovered()).toBe(false); // a start that begins locked has nothing to hide yet
  act(() => noteRouteGroup('(app)'));
  expect(isCovered()).toBe(true);
  act(() => useVaultStatus.setState({ signedOut: { reason: 'revoked', wipe: 'session' } }));
  expect(isCovered()).toBe(false);
});
