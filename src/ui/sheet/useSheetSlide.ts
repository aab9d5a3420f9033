import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { PanResponder, type LayoutChangeEvent } from 'react-native';
import { Easing, useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';

import { tokens } from '@/ui/theme/tokens';

const { duration, easing } = tokens.motion;
const curve = Easing.bezier(...easing.standard);
// jumps to the end when the phone is told to reduce motion
const glide = (to: number, ms: number) => withTiming(to, { duration: ms, easing: curve });

/** A pull of this many points asks to close; a quick flick does too. */
const SWIPE_AWAY = 110;

/** How long a sheet takes to leave. */
export const SHEET_LEAVE_MS = duration.fast;

/** Moves a sheet in as soon as its height is known, along with the finger, and out. */
export function useSheetSlide(open: boolean, onClose: () => void) {
  const height = useRef(0);
  const slide = useSharedValue(0);
  const fade = useSharedValue(0);

  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    const first = height.current === 0;
    height.current = nativeEvent.layout.height;
    if (!first) return;
    slide.set(nativeEvent.layout.height);
    slide.set(glide(0, duration.base));
    fade.set(glide(1, duration.base));
  };

  useEffect(() => {
    if (height.current === 0) return;
    const ms = open ? duration.base : SHEET_LEAVE_MS;
    slide.set(glide(open ? 0 : height.current, ms));
    fade.set(glide(open ? 1 : 0, ms));
  }, [open, slide, fade]);

  const [swipes, countSwipe] = useState(0);
  const askToClose = useEffectEvent(onClose);
  useEffect(() => {
    if (swipes > 0) askToClose();
  }, [swipes]);

  const [drag] = useState(() =>
    PanResponder.create({
      onMoveShouldSetPanResponder: (_event, { dx, dy }) => dy > 6 && dy > Math.abs(dx),
      onPanResponderMove: (_event, { dy }) => slide.set(Math.max(0, dy)),
      onPanResponderTerminate: () => slide.set(glide(0, duration.fast)),
      onPanResponderRelease(_event, { dy, vy }) {
        const away = dy > SWIPE_AWAY || vy > 0.8;
        if (away) countSwipe((count) => count + 1);
        // back to its place unless it leaves meanwhile: the owner may keep the sheet open
        slide.set(withDelay(away ? 120 : 0, glide(0, duration.fast)));
      },
    }),
  );

  const panel = useAnimatedStyle(() => ({
    opacity: fade.get() === 0 ? 0 : 1,
    transform: [{ translateY: slide.get() }],
  }));
  const backdrop = useAnimatedStyle(() => ({ opacity: fade.get() }));
  return { onLayout, drag: drag.panHandlers, panel, backdrop };
}
