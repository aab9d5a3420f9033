import Svg, { Path } from 'react-native-svg';

import { SYMBOL_PATH } from '@/ui/icon/logo';
import { tokens } from '@/ui/theme/tokens';

import { SPLASH_GEOMETRY, SPLASH_SYMBOL_VIEW } from './splashGeometry';

const { cx, cy, w } = SPLASH_SYMBOL_VIEW;
const h = w / SPLASH_GEOMETRY.imageAspect;
const VIEW_BOX = `${cx - w / 2} ${cy - h / 2} ${w} ${h}`;

/** The white picture of the phone's start screen. */
export function SplashSymbol({ width }: { width: number }) {
  return (
    <Svg width={width} height={width / SPLASH_GEOMETRY.imageAspect} viewBox={VIEW_BOX}>
      <Path d={SYMBOL_PATH} fill={tokens.textColors.onFill} />
    </Svg>
  );
}
