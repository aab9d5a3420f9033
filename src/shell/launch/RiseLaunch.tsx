import { useEffect, useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaFrame, useSafeAreaInsets } from 'react-native-safe-area-context';

import { useT } from '@/core/lang/useT';
import { launchGreetingKey } from '@/core/launch/launch';
import type { LaunchMachine, LaunchPlaying } from '@/core/launch/launchMachine';
import { calmCrossfadeMs } from '@/core/launch/launchStyle';
import { LAUNCH } from '@/core/launch/launchTiming';
import { RISE } from '@/core/launch/riseTimeline';
import { PulseCanvas } from '@/ui/page/PulseCanvas';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { greetingState } from './curves';
import { LaunchOverlay } from './LaunchOverlay';
import { RiseLogo } from './RiseLogo';
import { RisePanel } from './RisePanel';
import { riseLayout } from './splashGeometry';
import { useLaunchClock } from './useLaunchClock';

const PLATFORM = Platform.OS === 'android' ? 'android' : 'ios';
const CALM_MS = calmCrossfadeMs();

/** The logo wakes up, the name and a greeting join it, and the panel slides away from the first screen. */
export function RiseLaunch({ machine, state }: { machine: LaunchMachine; state: LaunchPlaying }) {
  const frame = useSafeAreaFrame();
  const { top } = useSafeAreaInsets();
  const layout = riseLayout(frame, top, PLATFORM);
  const { variant, hold = false } = state;

  // the panel stays in front of the owners' home until that has drawn
  const limit = hold ? RISE.handoff.from : RISE.total;
  const { clock, start } = useLaunchClock({ total: RISE.total, limit, onEnd: machine.end });
  const [shown, setShown] = useState(false);
  const calm = variant === 'reduce';
  const fade = useCalmFade(calm && shown, hold);

  const overlay = useAnimatedStyle(() => {
    if (variant === 'reduce') return { opacity: interpolate(fade.get(), [0, CALM_MS], [1, 0], 'clamp') };
    if (variant === 'direct') return { opacity: 1 };
    return { opacity: interpolate(clock.get(), [0, LAUNCH.gateCrossfade], [0, 1], 'clamp') };
  });

  return (
    <>
      {variant === 'crossfade' && <GateGround clock={clock} />}
      <LaunchOverlay machine={machine} style={overlay} onShown={calm ? () => setShown(true) : start}>
        <RisePanel clock={clock} width={frame.width} height={frame.height} />
        <Greeting clock={clock} top={layout.greetingTop} />
        <RiseLogo clock={clock} layout={layout} platform={PLATFORM} />
      </LaunchOverlay>
    </>
  );
}

/** The page of the gate screens, until the panel covers it: the app is below already, and must not shine through. */
function GateGround({ clock }: { clock: SharedValue<number> }) {
  const style = useAnimatedStyle(() => ({ opacity: clock.get() < LAUNCH.gateCrossfade ? 1 : 0 }));
  return (
    <Animated.View style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }, style]}>
      <PulseCanvas />
    </Animated.View>
  );
}

function Greeting({ clock, top }: { clock: SharedValue<number>; top: number }) {
  const t = useT();
  const style = useAnimatedStyle(() => {
    const { opacity, rise } = greetingState(clock.get());
    return { opacity: 0.94 * opacity, transform: [{ translateY: rise }] };
  });
  return (
    <Animated.View style={[{ position: 'absolute', start: 24, end: 24, top }, style]}>
      <Text variant="title" weight="semibold" style={{ color: tokens.textColors.onFill, textAlign: 'center' }}>
        {t(launchGreetingKey())}
      </Text>
    </Animated.View>
  );
}

/** Milliseconds of the calm crossfade. It stands still while it is held. */
function useCalmFade(running: boolean, held: boolean): SharedValue<number> {
  const fade = useSharedValue(0);
  useEffect(() => {
    if (!running) return;
    if (held) {
      cancelAnimation(fade);
      return;
    }
    // this is what people get who asked for less motion: it must not be skipped for the same reason
    const reduceMotion = ReduceMotion.Never;
    fade.set(withTiming(CALM_MS, { duration: CALM_MS, easing: Easing.linear, reduceMotion }));
  }, [running, held, fade]);
  return fade;
}
