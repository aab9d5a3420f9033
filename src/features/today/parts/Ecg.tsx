import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedProps,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { Circle, Path, Svg } from 'react-native-svg';

import { isRtl } from '@/core/format/direction';
import type { CardTarget } from '@/core/launch/launchMachine';
import type { EcgMode } from '@/core/launch/launchStyle';
import { launchDone } from '@/core/nav/signals';
import { ECG_DOT, ECG_LENGTH, ECG_PATH, ECG_TIMING, ECG_VIEWBOX, ecgScaleX } from '@/ui/page/heartbeat';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

const { width, height } = ECG_VIEWBOX;
const AnimatedPath = Animated.createAnimatedComponent(Path);
const curve = Easing.bezier(...tokens.motion.easing.standard);

interface Props {
  /** The first one counts. */
  mode: EcgMode;
  /** Where the line lies in the window, once. */
  onMeasured?: (place: CardTarget) => void;
}

/** The heartbeat across the red card. It draws itself when the launch is over. */
export function Ecg({ mode, onMeasured }: Props) {
  const isStill = useReducedMotion();
  const [draws] = useState(mode === 'draw' && !isStill);
  const offset = useSharedValue(draws ? ECG_LENGTH : 0);
  useEffect(() => {
    if (!draws) return undefined;
    const { delay, duration } = ECG_TIMING;
    return launchDone.on(() => offset.set(withDelay(delay, withTiming(0, { duration, easing: curve }))));
  }, [draws, offset]);
  const line = useAnimatedProps(() => ({ strokeDashoffset: offset.get() }));

  const view = useRef<View>(null);
  const isMeasured = useRef(false);
  function measure() {
    if (isMeasured.current || !onMeasured) return;
    isMeasured.current = true;
    view.current?.measureInWindow((x, y, w, h) => onMeasured({ x, y, width: w, height: h }));
  }

  return (
    <View {...hidden()} ref={view} onLayout={measure} style={{ height, transform: [{ scaleX: ecgScaleX(isRtl()) }] }}>
      <Svg width="100%" height={height} viewBox={`0 0 ${width} ${height}`} preserveAspectRatio="none">
        <AnimatedPath
          d={ECG_PATH}
          fill="none"
          stroke="#FFFFFF"
          strokeOpacity={0.55}
          strokeWidth={2}
          strokeLinecap="round"
          strokeLinejoin="round"
          strokeDasharray={[ECG_LENGTH, ECG_LENGTH]}
          animatedProps={line}
        />
        <Circle {...ECG_DOT} fill="#FFFFFF" />
      </Svg>
    </View>
  );
}
