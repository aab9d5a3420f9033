import { Platform, StyleSheet, View } from 'react-native';
import Animated, { interpolate, type SharedValue, useAnimatedProps, useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaFrame } from 'react-native-safe-area-context';
import Svg, { Path, SvgXml } from 'react-native-svg';

import type { CardTarget, LaunchEnding, LaunchMachine, LaunchPlaying } from '@/core/launch/launchMachine';
import { calmCrossfadeMs } from '@/core/launch/launchStyle';
import { LAUNCH } from '@/core/launch/launchTiming';
import { logoSvg } from '@/ui/icon/logo';
import { tokens } from '@/ui/theme/tokens';

import { LaunchOverlay } from './LaunchOverlay';
import { polyline, type PulsePath } from './polyline';
import { type Point, pulsePoints, SPLASH_GEOMETRY, splashLogoRect } from './splashGeometry';
import { useLaunchClock } from './useLaunchClock';

/** 1 is not mirrored. */
const ECG_SCALE_X = 1;
const LOGO_SCALE_X = 1;

const PLATFORM = Platform.OS === 'android' ? 'android' : 'ios';
const CALM_MS = calmCrossfadeMs();
const LOGO = logoSvg(tokens.textColors.onFill, tokens.textColors.onFill);
const LINE = { fill: 'none', stroke: tokens.brand.redDeep, strokeWidth: 2.5, strokeLinejoin: 'round' } as const;
/** Pixels from the tip of a peak to the middle of its stroke. */
const APEX_OFFSET = 5;
const AnimatedPath = Animated.createAnimatedComponent(Path);

const { draw, carry, beat, beatScale, noCardFade } = LAUNCH;

function beatAt(t: number): number {
  'worklet';
  return interpolate(t, [beat[0], (beat[0] + beat[1]) / 2, beat[1]], [1, beatScale, 1], 'clamp');
}

function carryFade(t: number): number {
  'worklet';
  return interpolate(t, [carry[0], carry[1]], [1, 0], 'clamp');
}

/** A pulse runs through the logo, and on to Today's pulse card when there is one. */
export function PulseLaunch({ machine, state }: { machine: LaunchMachine; state: LaunchPlaying }) {
  const { variant, ending } = state;
  const { width, height } = useSafeAreaFrame();
  const { clock, start } = useLaunchClock({ total: LAUNCH.total, onEnd: machine.end });
  const rect = splashLogoRect({ width, height }, PLATFORM);
  const points = pulsePoints(rect, APEX_OFFSET);
  const calm = variant === 'reduce';

  const overlay = useAnimatedStyle(() => {
    if (variant === 'reduce') return { opacity: interpolate(clock.get(), [0, CALM_MS], [1, 0], 'clamp') };
    if (variant === 'direct') return { opacity: 1 };
    return { opacity: interpolate(clock.get(), [0, LAUNCH.gateCrossfade], [0, 1], 'clamp') };
  });
  const backdrop = useAnimatedStyle(() => ({ opacity: calm ? 1 : carryFade(clock.get()) }));
  const logo = useAnimatedStyle(() => {
    const scale = calm ? 1 : beatAt(clock.get());
    const transform = [{ scaleX: LOGO_SCALE_X * scale }, { scaleY: scale }];
    return { opacity: calm ? 1 : carryFade(clock.get()), transform };
  });
  const line = useAnimatedStyle(() => {
    const scale = beatAt(clock.get());
    const transform = [{ scaleX: ECG_SCALE_X * scale }, { scaleY: scale }];
    return { opacity: carryFade(clock.get()), transform };
  });

  return (
    <LaunchOverlay machine={machine} style={overlay} onShown={start}>
      <Animated.View
        style={[StyleSheet.absoluteFill, { backgroundColor: SPLASH_GEOMETRY.light.backgroundColor }, backdrop]}
      />
      <Animated.View
        style={[{ position: 'absolute', start: rect.x, top: rect.y, width: rect.w, height: rect.h }, logo]}
      >
        <SvgXml xml={LOGO} width={rect.w} height={rect.h} />
      </Animated.View>
      {!calm && (
        <>
          <Animated.View style={[StyleSheet.absoluteFill, line]}>
            <PulseLine clock={clock} path={polyline(points)} />
          </Animated.View>
          <View style={StyleSheet.absoluteFill}>
            <CarryLine clock={clock} path={polyline(carryRoute(points, machine.card(), width))} ending={ending} />
          </View>
        </>
      )}
    </LaunchOverlay>
  );
}

/** From the end of the pulse line across the card's strip, or out of the window. */
function carryRoute(points: readonly Point[], card: CardTarget | null, width: number): Point[] {
  const from = points.at(-1) as Point;
  if (!card) return [from, [width, from[1]]];
  const middle = card.y + card.height / 2;
  return [from, [card.x + card.width, middle], [card.x, middle]];
}

interface LineProps {
  clock: SharedValue<number>;
  path: PulsePath;
}

function PulseLine({ clock, path: { d, length } }: LineProps) {
  const props = useAnimatedProps(() => ({
    strokeDashoffset: interpolate(clock.get(), [draw[0], draw[1]], [length, 0], 'clamp'),
    strokeOpacity: clock.get() <= draw[0] ? 0 : 1,
  }));
  return (
    <Svg width="100%" height="100%">
      <AnimatedPath {...LINE} d={d} strokeDasharray={length} animatedProps={props} />
    </Svg>
  );
}

function CarryLine({ clock, path: { d, length }, ending }: LineProps & { ending: LaunchEnding }) {
  const props = useAnimatedProps(() => {
    const t = clock.get();
    const fade = interpolate(t, [carry[1] - noCardFade, carry[1]], [1, 0], 'clamp');
    const seen = ending === 'card' ? 1 : fade;
    return {
      strokeDashoffset: interpolate(t, [carry[0], carry[1]], [length, 0], 'clamp'),
      strokeOpacity: t <= carry[0] ? 0 : seen,
    };
  });
  return (
    <Svg width="100%" height="100%">
      <AnimatedPath {...LINE} d={d} strokeDasharray={length} animatedProps={props} />
    </Svg>
  );
}
