// not from `expo-router/react-navigation`: that loads every navigator, and tests of screens cannot
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use, useCallback, useSyncExternalStore } from 'react';

import { createEmitter } from '@/core/async/emitter';

interface Pick {
  readonly screen: unknown;
}

const running = new Set<Pick>();
const changed = createEmitter();

/** Whether a file for this screen is still being picked or prepared. What was sent now would go without it. */
export function useIsPicking(): boolean {
  const screen = use(NavigationContext);
  const isPicking = () => [...running].some((pick) => pick.screen === screen);
  return useSyncExternalStore(changed.on, isPicking, isPicking);
}

/** Keeps the send buttons of this screen busy, until the function that it answers is called. */
export function useBeginPick(): () => () => void {
  const screen = use(NavigationContext);
  return useCallback(() => {
    const pick = { screen };
    running.add(pick);
    changed.emit();
    return () => {
      running.delete(pick);
      changed.emit();
    };
  }, [screen]);
}
