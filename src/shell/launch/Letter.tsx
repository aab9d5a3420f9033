import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Defs, FeGaussianBlur, Filter, Path } from 'react-native-svg';

import { RISE } from '@/core/launch/riseTimeline';
import { LETTER_PIECES, type LogoPiece } from '@/ui/icon/logo';
import { tokens } from '@/ui/theme/tokens';

import { letterLayers } from './curves';
import { canvasOf } from './Piece';

const { blur } = RISE.letters;
const INK = tokens.textColors.onFill;

/** A letter that comes as a blur and sharpens. Both are drawn once and crossfade: no phone blurs anew for every frame. */
export function Letter({ clock, i, s }: { clock: SharedValue<number>; i: number; s: number }) {
  const { d, box } = LETTER_PIECES[i] as LogoPiece;
  const { place, canvas } = canvasOf(box, 3 * blur, s);
  const filter = `riseBlur${i}`;
  const rise = useAnimatedStyle(() => ({ transform: [{ translateY: letterLayers(clock.get(), i).rise * s }] }));
  const blurred = useAnimatedStyle(() => ({ opacity: letterLayers(clock.get(), i).blurred }));
  const sharp = useAnimatedStyle(() => ({ opacity: letterLayers(clock.get(), i).sharp }));
  return (
    <Animated.View style={[place, rise]}>
      <Animated.View style={[StyleSheet.absoluteFill, blurred]}>
        <Svg {...canvas}>
          <Defs>
            <Filter id={filter} x="-40%" y="-40%" width="180%" height="180%">
              <FeGaussianBlur stdDeviation={blur} />
            </Filter>
          </Defs>
          <Path d={d} fill={INK} filter={`url(#${filter})`} />
        </Svg>
      </Animated.View>
      <Animated.View style={[StyleSheet.absoluteFill, sharp]}>
        <Svg {...canvas}>
          <Path d={d} fill={INK} />
        </Svg>
      </Animated.View>
    </Animated.View>
  );
}
