import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { isRtl } from '@/core/format/direction';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

const TRACK = { width: 48, height: 28, inset: 3 };
const THUMB = TRACK.height - 2 * TRACK.inset;
const TRAVEL = TRACK.width - TRACK.height;

/** The drawing alone: the row around it is pressed, and has the role `switch`. */
export function Switch({ on }: { on: boolean }) {
  const shift = on ? TRAVEL : 0;
  return (
    <View {...hidden()} style={[styles.track, on && styles.on]}>
      <Animated.View style={[styles.thumb, { transform: [{ translateX: isRtl() ? -shift : shift }] }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: {
    width: TRACK.width,
    height: TRACK.height,
    borderRadius: TRACK.height / 2,
    padding: TRACK.inset,
    backgroundColor: tokens.control.ring,
  },
  on: { backgroundColor: tokens.control.on },
  thumb: {
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    backgroundColor: tokens.surfaces.card,
    boxShadow: '0 1px 3px rgba(23,24,27,0.3)',
    transitionProperty: 'transform',
    transitionDuration: tokens.motion.duration.fast,
  },
});
