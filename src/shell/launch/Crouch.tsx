import type { PropsWithChildren } from 'react';
import { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { LOGO_VIEWBOX, type LogoPiece } from '@/ui/icon/logo';

import { peakScaleY } from './curves';
import { Piece } from './Piece';

/** The middle of the line that the peaks stand on. */
const GROUND = LOGO_VIEWBOX.baseline - 12;

interface Props {
  clock: SharedValue<number>;
  i: number;
  s: number;
  box: LogoPiece['box'];
}

/** A peak that ducks and springs up. */
export function Crouch({ clock, i, s, box, children }: PropsWithChildren<Props>) {
  const style = useAnimatedStyle(() => ({ transform: [{ scaleY: peakScaleY(clock.get(), i) }] }));
  return (
    <Piece box={box} pad={2} s={s} origin={GROUND} style={style}>
      {children}
    </Piece>
  );
}
