import { useEffect } from 'react';
import {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

const land = Easing.bezier(0.16, 1, 0.3, 1);
const turn = Easing.bezier(0.65, 0, 0.35, 1);
const sway = Easing.inOut(Easing.sin);

/** Brings a card in, and its tile after it, which then goes on floating. With reduced motion everything stands at once. */
export function useCardEntrance(spinTile: boolean) {
  const still = useReducedMotion();
  const start = still ? 1 : 0;
  const backdrop = useSharedValue(start);
  const card = useSharedValue(start);
  const rise = useSharedValue(start);
  const spin = useSharedValue(spinTile ? start : 1);
  const float = useSharedValue(0);

  useEffect(() => {
    if (still) return undefined;
    backdrop.set(withTiming(1, { duration: 420 }));
    card.set(withDelay(120, withTiming(1, { duration: 520, easing: land })));
    rise.set(withDelay(380, withTiming(1, { duration: 1000, easing: land })));
    if (spinTile) spin.set(withDelay(900, withTiming(1, { duration: 900, easing: turn })));
    float.set(withDelay(1500, withRepeat(withTiming(1, { duration: 2500, easing: sway }), -1, true)));
    return () => cancelAnimation(float);
  }, [still, spinTile, backdrop, card, rise, spin, float]);

  return {
    backdrop: useAnimatedStyle(() => ({ opacity: backdrop.get() })),
    card: useAnimatedStyle(() => ({
      opacity: card.get(),
      transform: [{ translateY: (1 - card.get()) * 24 }, { scale: 0.94 + 0.06 * card.get() }],
    })),
    tile: useAnimatedStyle(() => ({
      opacity: Math.min(1, 2.2 * rise.get()),
      transform: [
        { perspective: 900 },
        { translateY: (1 - rise.get()) * 60 - 5 * float.get() },
        { rotateX: `${(1 - rise.get()) * 75 + 5 * float.get()}deg` },
        { scale: 0.55 + 0.45 * rise.get() },
      ],
    })),
    tileContent: useAnimatedStyle(() => ({ transform: [{ rotate: `${(spin.get() - 1) * 200}deg` }] })),
  };
}
