import { type DerivedValue, useDerivedValue, withTiming } from 'react-native-reanimated';

import { hideDistance } from '@/ui/dock/dockGeometry';
import { useDockContext } from '@/ui/dock/DockProvider';
import { dockTiming } from '@/ui/dock/dockTiming';

/** A keyboard lifts the dock into the text that somebody is writing: it goes below the keyboard's edge meanwhile. */
export function useDockKeyboardOffset(inset: number): DerivedValue<number> {
  const open = useDockContext()?.keyboardOpen;
  const away = hideDistance(inset);
  return useDerivedValue(() => {
    const isOpen = open?.get() ?? false;
    return withTiming(isOpen ? away : 0, dockTiming(isOpen));
  });
}
