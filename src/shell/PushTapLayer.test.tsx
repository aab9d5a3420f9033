import { act, render } from '@testing-library/react';
import { router } from 'expo-router';
import { afterEach, expect, test, vi } from 'vitest';

import { useLockStore } from '@/core/lock/lockStore';
import { launchDone } from '@/core/nav/signals';
import { buildCardUser } from '@/core/session/cardUser';
import { useAuthStore } from '@/core/session/sessionStore';
import { REQUIRED_FIRST_RUN } from '@/core/session/setup/setupSteps';
import { notifications } from '@/platform/notifications/notifications';

import { PushTapLayer } from './PushTapLayer';

vi.mock('expo-router', () => {
  // as the test runner sees the package once it was bundled
  const parts = { useSegments: () => ['(app)'], useRouter: vi.fn(), router: { push: vi.fn() } };
  return { ...parts, default: parts };
});

afterEach(() => {
  launchDone.reset();
  act(() => {
    useLockStore.setState(useLockStore.getInitialState(), true);
    useAuthStore.getState().logout();
  });
});

test('a notification whose tap brings a new screen to a locked app opens after the unlock', () => {
  const profile = buildCardUser({ employeeId: '7', phone: null, mustChangePw: false, language: 'ar' });
  useAuthStore.getState().setSession({ ...profile, accessToken: 'a', refreshToken: 'r', sessionKind: 'card' });
  useAuthStore.setState({ firstRunVersion: REQUIRED_FIRST_RUN });
  launchDone.fire();

  render(<PushTapLayer />).unmount();
  useLockStore.setState({ appLocked: true });
  vi.spyOn(notifications, 'onTapped').mockImplementation((listener) => {
    listener('1', { kind: 'approval.waiting' });
    return () => undefined;
  });
  render(<PushTapLayer />);
  expect(router.push).not.toHaveBeenCalled();
  act(() => useLockStore.setState({ appLocked: false }));
  expect(router.push).toHaveBeenCalledOnce();
});
