// not from `expo-router/react-navigation`: that loads every navigator, and tests of screens cannot
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use, useEffect } from 'react';

import { claimWhileFocused } from '@/core/sync/offlineClaim';

import { appSwitcherGuard } from './appSwitcherGuard';

const holderOf = (name: string) => `screen:${name}`;

/** On Android no screen of the app is in the list of open apps: `dev/plugins/withCoveredSwitcher.js`. */
export function sensitiveScreenFocus(name: string, platform = 'android'): void {
  if (platform !== 'android') void appSwitcherGuard.acquire(holderOf(name));
}
export function sensitiveScreenBlur(name: string, platform = 'android'): void {
  if (platform !== 'android') void appSwitcherGuard.release(holderOf(name));
}

/** For screens with payslips and the like. */
export function useSensitiveScreen(name: string): void {
  const screen = use(NavigationContext);
  useEffect(
    () =>
      claimWhileFocused(screen, () => {
        sensitiveScreenFocus(name);
        return () => sensitiveScreenBlur(name);
      }),
    [screen, name],
  );
}
