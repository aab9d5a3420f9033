// not from `expo-router/react-navigation`: that loads every navigator, and tests of screens cannot
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use, useCallback, useState, useSyncExternalStore } from 'react';

import { appState } from '@/platform/app-state/appState';

/** Whether no other screen is on top of this one. Always true without a navigation. */
export function useInView(): boolean {
  const screen = use(NavigationContext);
  const subscribe = useCallback(
    (listener: () => void) => {
      const stops = screen ? [screen.addListener('focus', listener), screen.addListener('blur', listener)] : [];
      return () => stops.forEach((stop) => stop());
    },
    [screen],
  );
  const isInView = () => screen?.isFocused() ?? true;
  return useSyncExternalStore(subscribe, isInView, isInView);
}

const isInForeground = (): boolean => appState.current() !== 'background';

/** In view, and the app in the foreground: coming back from another app counts like coming back from another screen. */
export function useIsLookedAt(): boolean {
  const isInFront = useSyncExternalStore(appState.subscribe, isInForeground, isInForeground);
  return useInView() && isInFront;
}

/** The value, or behind another screen the one from before: what happens meanwhile is read once, on the way back. */
export function useWhileInView<Value extends string | number>(value: Value): Value {
  const isInView = useInView();
  const [kept, keep] = useState(value);
  if (isInView && kept !== value) keep(value);
  return isInView ? value : kept;
}
