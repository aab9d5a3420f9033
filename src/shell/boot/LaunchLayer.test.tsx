import { act, render } from '@testing-library/react';
import { SafeAreaFrameContext, SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { launchGreetingKey } from '@/core/launch/launch';
import { createLaunchMachine } from '@/core/launch/launchMachine';
import { useLockStore } from '@/core/lock/lockStore';
import { bootDecided } from '@/core/nav/signals';
import { buildCardUser } from '@/core/session/cardUser';
import { clearGrace, writeGrace } from '@/core/session/grace';
import { useAuthStore } from '@/core/session/sessionStore';
import { REQUIRED_FIRST_RUN } from '@/core/session/setup/setupSteps';
import { createFakeClock } from '@/platform/clock/fakeClock';

import { LaunchLayer } from './LaunchLayer';

beforeEach(bootDecided.reset);
afterEach(() => {
  bootDecided.reset();
  act(() => {
    useLockStore.setState(useLockStore.getInitialState(), true);
    clearGrace();
    useAuthStore.getState().logout();
  });
});

function start() {
  const clock = createFakeClock();
  const machine = createLaunchMachine({
    now: clock.now,
    setTimer: clock.after,
    reduceMotion: () => false,
    hideSplash: vi.fn(),
    onLaunchDone: vi.fn(),
  });
  const { container } = render(
    <SafeAreaFrameContext value={{ x: 0, y: 0, width: 390, height: 844 }}>
      <SafeAreaInsetsContext value={{ top: 24, bottom: 0, left: 0, right: 0 }}>
        <LaunchLayer machine={machine} />
      </SafeAreaInsetsContext>
    </SafeAreaFrameContext>,
  );
  return { state: machine.state, isDrawn: () => container.innerHTML !== '' };
}

function signIn(firstRunVersion: number): void {
  const profile = buildCardUser({ employeeId: '7', phone: null, mustChangePw: false, language: 'ar' });
  useAuthStore.getState().setSession({ ...profile, accessToken: 'a', refreshToken: 'r', sessionKind: 'card' });
  useAuthStore.setState({ firstRunVersion });
}

test('somebody who is signed in is greeted at once, before the start has looked at the session', () => {
  signIn(REQUIRED_FIRST_RUN);
  writeGrace({ until: Date.now() + 60_000, lenMs: 60_000, maxServerTime: Date.now() });
  const launch = start();
  expect(launch.state()).toMatchObject({ kind: 'playing', variant: 'direct' });
  expect([launch.isDrawn(), launchGreetingKey()]).toEqual([true, 'common.launch_welcome_back']);
});

test('on a new phone nothing lies over the sign-in and the set-up; it plays when the last gate is passed', () => {
  const launch = start();
  act(bootDecided.fire);
  act(() => signIn(0));
  expect([launch.state().kind, launch.isDrawn()]).toEqual(['waiting', false]);
  act(() => void useAuthStore.setState({ firstRunVersion: REQUIRED_FIRST_RUN }));
  expect(launch.state()).toMatchObject({ kind: 'playing', variant: 'crossfade' });
  expect([launch.isDrawn(), launchGreetingKey()]).toEqual([true, 'common.launch_welcome']);
});

test('a gate that is foreseen holds it back until the start has closed it, and the employee has opened it', () => {
  signIn(REQUIRED_FIRST_RUN); // without a grant for offline use, which the stores do not know yet
  const launch = start();
  expect(launch.state().kind).toBe('waiting');
  act(() => {
    useLockStore.setState({ appLocked: true });
    bootDecided.fire();
  });
  expect(launch.state().kind).toBe('waiting');
  act(() => useLockStore.setState({ appLocked: false }));
  expect(launch.state()).toMatchObject({ kind: 'playing', variant: 'crossfade' });
});
