import { Easing, ReduceMotion, type WithTimingConfig } from 'react-native-reanimated';

import { tokens } from '@/ui/theme/tokens';

const { duration, easing } = tokens.motion;
const curve = Easing.bezier(...easing.standard);

/** How the dock slides out of the way, and how it comes back: that is what somebody waits for. */
export function dockTiming(hidden: boolean): WithTimingConfig {
  'worklet';
  return {
    duration: hidden ? duration.dockHide : duration.fast,
    easing: curve,
    reduceMotion: ReduceMotion.System,
  };
}
