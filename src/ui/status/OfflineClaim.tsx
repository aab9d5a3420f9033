// not from `expo-router/react-navigation`: that loads every navigator, and tests of screens cannot
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use, useEffect } from 'react';

import { claimOfflineIndicator, claimWhileFocused } from '@/core/sync/offlineClaim';

/** Draws nothing. A screen with an offline line of its own holds it, so that the app's pill does not say it again. */
export function OfflineClaim() {
  const screen = use(NavigationContext);
  useEffect(() => claimWhileFocused(screen, claimOfflineIndicator), [screen]);
  return null;
}
