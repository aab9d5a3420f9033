import { StyleSheet, View } from 'react-native';
import Svg, { Defs, Pattern, Rect } from 'react-native-svg';

import { hidden } from '@/ui/theme/hidden';

import { useSvgId } from './useSvgId';

interface Props {
  /** Stripe and ground. */
  colors: readonly [string, string];
  radius?: number;
}

const STEP = 7;

/** Slanted stripes over the whole box of the parent. */
export function Hatch({ colors: [stripe, ground], radius = 0 }: Props) {
  const id = useSvgId('h');
  return (
    <View {...hidden()} style={[styles.layer, { borderRadius: radius }]}>
      <Svg width="100%" height="100%">
        <Defs>
          <Pattern id={id} width={STEP} height={STEP} patternUnits="userSpaceOnUse" patternTransform="rotate(45)">
            <Rect width={STEP} height={STEP} fill={ground} />
            <Rect width={STEP / 2} height={STEP} fill={stripe} />
          </Pattern>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
});
