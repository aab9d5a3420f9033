import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { Path } from 'react-native-svg';

import { DOT_PIECES, GROUND_BARS, LETTER_PIECES, LOGO_VIEWBOX, PEAK_PIECES } from '@/ui/icon/logo';
import { tokens } from '@/ui/theme/tokens';

import { Crouch } from './Crouch';
import { dockProgress, EASE, liftProgress, logoOpacity, segment } from './curves';
import { Dot } from './Dot';
import { Letter } from './Letter';
import { Piece } from './Piece';
import { NATIVE_SPLASH_SCALE, type RiseLayout, SPLASH_SYMBOL_VIEW, type SplashPlatform } from './splashGeometry';

const INK = tokens.textColors.onFill;
const GROUND_BOX = { x: 0, y: LOGO_VIEWBOX.baseline - 24, w: LOGO_VIEWBOX.w, h: 24 };
/** How long the symbol takes from its size on the native splash screen to its own. */
const GROW_MS = 420;

interface Props {
  clock: SharedValue<number>;
  layout: RiseLayout;
  platform: SplashPlatform;
}

/** The logo in its moving parts. At clock 0 it lies on the picture of the native splash screen. */
export function RiseLogo({ clock, layout, platform }: Props) {
  const { s, box, dock, lift } = layout;
  const first = NATIVE_SPLASH_SCALE[platform];

  const group = useAnimatedStyle(() => {
    const d = dockProgress(clock.get());
    return {
      opacity: logoOpacity(clock.get()),
      transform: [{ translateX: dock.dx * d }, { translateY: dock.dy * d }, { scale: 1 + (dock.k - 1) * d }],
    };
  });
  const lifted = useAnimatedStyle(() => ({
    transform: [
      { translateY: lift * liftProgress(clock.get()) },
      { scale: first + (1 - first) * segment(clock.get(), 0, GROW_MS, EASE.inOut) },
    ],
  }));

  return (
    <Animated.View
      style={[
        { position: 'absolute', start: box.x, top: box.y, width: box.w, height: box.h },
        { transformOrigin: `${dock.originX}px ${dock.originY}px` },
        group,
      ]}
    >
      <Animated.View
        style={[{ transformOrigin: `${SPLASH_SYMBOL_VIEW.cx * s}px ${SPLASH_SYMBOL_VIEW.cy * s}px` }, lifted]}
      >
        <Piece box={GROUND_BOX} pad={2} s={s}>
          <Path d={GROUND_BARS.join('')} fill={INK} />
        </Piece>
        {PEAK_PIECES.map(({ d, box: peak }, i) => (
          <Crouch key={d} clock={clock} i={i} s={s} box={peak}>
            <Path d={d} fill={INK} />
          </Crouch>
        ))}
        {DOT_PIECES.map(({ d }, i) => (
          <Dot key={d} clock={clock} i={i} s={s} />
        ))}
        {LETTER_PIECES.map(({ d }, i) => (
          <Letter key={d} clock={clock} i={i} s={s} />
        ))}
      </Animated.View>
    </Animated.View>
  );
}
