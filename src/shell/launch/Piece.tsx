import type { PropsWithChildren } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { type AnimatedStyle } from 'react-native-reanimated';
import Svg from 'react-native-svg';

import type { LogoPiece } from '@/ui/icon/logo';

type Box = LogoPiece['box'];

/** A box of the logo with room around it, in pixels and as a view box. */
export function canvasOf(box: Box, pad: number, s: number) {
  const [x, y, w, h] = [box.x - pad, box.y - pad, box.w + 2 * pad, box.h + 2 * pad];
  return {
    y,
    place: { position: 'absolute', start: x * s, top: y * s, width: w * s, height: h * s } as const,
    canvas: { width: w * s, height: h * s, viewBox: `${x} ${y} ${w} ${h}` },
  };
}

interface Props {
  box: Box;
  pad: number;
  /** Pixels a unit of the logo. */
  s: number;
  style?: StyleProp<AnimatedStyle<ViewStyle>>;
  /** The height in the logo about which the style scales. */
  origin?: number;
}

/** A part of the logo in a view of its own: it is drawn once, and only the view moves. */
export function Piece({ box, pad, s, style, origin, children }: PropsWithChildren<Props>) {
  const { y, place, canvas } = canvasOf(box, pad, s);
  const about = origin !== undefined && { transformOrigin: `${place.width / 2}px ${(origin - y) * s}px` };
  return (
    <Animated.View style={[place, about, style]}>
      <Svg {...canvas}>{children}</Svg>
    </Animated.View>
  );
}
