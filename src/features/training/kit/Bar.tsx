import { StyleSheet, View } from 'react-native';

import { isRtl } from '@/core/format/direction';
import { GradientFill } from '@/ui/theme/Gradient';
import { hidden } from '@/ui/theme/hidden';

import { stopsOf } from './stopsOf';

interface Props {
  /** 0 to 1. */
  fill: number;
  track: string;
  colors: readonly [from: string, to: string];
  height?: number;
}

/** Progress, for the eye: the texts beside it say the same. */
export function Bar({ fill, track, colors: [from, to], height = 8 }: Props) {
  const share = Math.max(0, Math.min(1, fill)) * 100;
  const round = { height, borderRadius: height / 2 };
  return (
    <View {...hidden()} style={[styles.track, round, { backgroundColor: track }]}>
      {share > 0 && (
        <View style={[round, { width: `${share}%`, backgroundColor: to }]}>
          <GradientFill angle={isRtl() ? 270 : 90} radius={height / 2} stops={stopsOf(from, to)} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ track: { overflow: 'hidden' } });
