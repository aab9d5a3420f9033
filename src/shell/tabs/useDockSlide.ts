import { useState } from 'react';
import { useAnimatedReaction, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { hideDistance } from '@/ui/dock/dockGeometry';
import { useDockContext } from '@/ui/dock/DockProvider';
import { dockTiming } from '@/ui/dock/dockTiming';

import { useDockKeyboardOffset } from './useDockKeyboardOffset';

/** Moves the dock as its state says. `isHidden` follows, for touches and screen readers. */
export function useDockSlide(inset: number) {
  const dock = useDockContext();
  const state = dock?.state;
  const routeHidden = dock?.routeHidden;
  const still = useSharedValue(0);
  const translateY = dock?.translateY ?? still;
  const keyboardOffset = useDockKeyboardOffset(inset);
  const [isHidden, setIsHidden] = useState(false);
  const away = hideDistance(inset);

  useAnimatedReaction(
    () => Boolean(state?.get().hidden || routeHidden?.get()),
    (hides, before) => {
      if (hides === (before ?? false)) return; // it starts out shown
      translateY.set(withTiming(hides ? away : 0, dockTiming(hides)));
      scheduleOnRN(setIsHidden, hides);
    },
    [away],
  );

  const slide = useAnimatedStyle(() => ({
    transform: [{ translateY: translateY.get() + keyboardOffset.get() }],
  }));
  return { slide, isHidden };
}
