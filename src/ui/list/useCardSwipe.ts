import { useLayoutEffect, useState } from 'react';
import { PanResponder } from 'react-native';
import { type SharedValue, useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';

/** How far the card follows the finger. */
const FOLLOWS = 0.35;
const BACK = { stiffness: 180, damping: 18 };

/** Made once: the system loses a gesture whose handlers change under the finger. */
function createSwipe(offset: SharedValue<number>) {
  let release: (dx: number) => void = () => undefined;
  const rest = () => offset.set(withSpring(0, BACK));
  const { panHandlers } = PanResponder.create({
    // a page that scrolls keeps its finger, and a button its tap
    onMoveShouldSetPanResponder: (_event, { dx, dy }) => Math.abs(dx) > 12 && Math.abs(dx) > 1.5 * Math.abs(dy),
    onPanResponderMove: (_event, { dx }) => offset.set(dx * FOLLOWS),
    onPanResponderTerminate: rest,
    onPanResponderRelease(_event, { dx }) {
      rest();
      release(dx);
    },
  });
  return { panHandlers, follow: (next: (dx: number) => void) => void (release = next) };
}

/** `onRelease` hears how far the finger went sideways; a release acts on the newest one. */
export function useCardSwipe(onRelease: (dx: number) => void) {
  const offset = useSharedValue(0);
  const [swipe] = useState(() => createSwipe(offset));
  useLayoutEffect(() => swipe.follow(onRelease));
  const style = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  return { handlers: swipe.panHandlers, style };
}
