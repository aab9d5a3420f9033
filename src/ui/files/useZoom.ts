import { useMemo } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { type SharedValue, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { tokens } from '@/ui/theme/tokens';

import { doubleTapped, pinched, settled, type Zoom } from './zoom';

interface Values {
  readonly scale: SharedValue<number>;
  readonly tx: SharedValue<number>;
  readonly ty: SharedValue<number>;
  /** As it was when the gesture began. */
  readonly start: SharedValue<Zoom>;
  readonly w: SharedValue<number>;
  readonly h: SharedValue<number>;
}

const SETTLE = { duration: tokens.motion.duration.fast };
const HOME: Zoom = { scale: 1, tx: 0, ty: 0 };

function zoomGesture({ scale, tx, ty, start, w, h }: Values) {
  const current = (): Zoom => {
    'worklet';
    return { scale: scale.get(), tx: tx.get(), ty: ty.get() };
  };
  const glide = (to: Zoom): void => {
    'worklet';
    scale.set(withTiming(to.scale, SETTLE));
    tx.set(withTiming(to.tx, SETTLE));
    ty.set(withTiming(to.ty, SETTLE));
  };
  const begin = (): void => {
    'worklet';
    start.set(current());
  };
  const settle = (): void => {
    'worklet';
    glide(settled(current(), w.get(), h.get()));
  };
  const fromMiddle = (x: number, y: number) => {
    'worklet';
    return { x: x - w.get() / 2, y: y - h.get() / 2 };
  };

  const pinch = Gesture.Pinch()
    .onStart(begin)
    .onUpdate(({ scale: factor, focalX, focalY }) => {
      const next = pinched(start.get(), factor, fromMiddle(focalX, focalY));
      scale.set(next.scale);
      tx.set(next.tx);
      ty.set(next.ty);
    })
    .onEnd(settle);
  const pan = Gesture.Pan()
    .maxPointers(1)
    .onStart(begin)
    .onUpdate(({ translationX, translationY }) => {
      if (scale.get() <= 1) return;
      tx.set(start.get().tx + translationX);
      ty.set(start.get().ty + translationY);
    })
    .onEnd(settle);
  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .maxDistance(10)
    .onEnd(({ x, y }) => glide(doubleTapped(scale.get(), fromMiddle(x, y), w.get(), h.get())));
  return Gesture.Race(doubleTap, Gesture.Simultaneous(pinch, pan));
}

/** A closer look at a picture: with two fingers, by a double tap, and with one finger to move it. */
export function useZoom() {
  const scale = useSharedValue(1);
  const tx = useSharedValue(0);
  const ty = useSharedValue(0);
  const start = useSharedValue(HOME);
  const w = useSharedValue(0);
  const h = useSharedValue(0);

  const gesture = useMemo(() => zoomGesture({ scale, tx, ty, start, w, h }), [scale, tx, ty, start, w, h]);
  const style = useAnimatedStyle(() => ({
    transform: [{ translateX: tx.get() }, { translateY: ty.get() }, { scale: scale.get() }],
  }));
  return {
    gesture,
    style,
    measure(width: number, height: number): void {
      w.set(width);
      h.set(height);
    },
  };
}
