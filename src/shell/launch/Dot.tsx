import { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { Path } from 'react-native-svg';

import { DOT_PIECES, type LogoPiece } from '@/ui/icon/logo';
import { tokens } from '@/ui/theme/tokens';

import { dotDip } from './curves';
import { Piece } from './Piece';

export function Dot({ clock, i, s }: { clock: SharedValue<number>; i: number; s: number }) {
  const { d, box } = DOT_PIECES[i] as LogoPiece;
  const style = useAnimatedStyle(() => ({ transform: [{ translateY: dotDip(clock.get(), i) * s }] }));
  return (
    <Piece box={box} pad={2} s={s} style={style}>
      <Path d={d} fill={tokens.textColors.onFill} />
    </Piece>
  );
}
