import { View } from 'react-native';

import { GradientFill } from '@/ui/pulse/Gradient';
import { LeaveIcon } from '@/ui/shared/LeaveIcon';
import type { TileTone } from '@/ui/shared/tones';
import { tokens } from '@/ui/theme/tokens';

const { trust, sky, amber, green } = tokens.tileGradient;
// red is for what one has to act on, and a service only waits to be opened
const GROUND: Readonly<Record<TileTone, readonly [string, string]>> = {
  trust,
  blue: sky,
  green,
  amber,
  red: amber,
  stone: tokens.heroGradient.stone,
};

interface Props {
  tone: TileTone;
  icon: string;
  size: 48 | 52;
}

/** The coloured sign of a service. */
export function IconSquare({ tone, icon, size }: Props) {
  const [light, dark] = GROUND[tone];
  const radius = size / 3;
  const stops = [
    { offset: 0, color: light },
    { offset: 1, color: dark },
  ];
  const boxShadow = `inset 0 1px 0 rgba(255,255,255,0.28), 0 6px 14px -8px ${dark}`;
  return (
    <View
      style={{
        flexShrink: 0,
        alignItems: 'center',
        justifyContent: 'center',
        width: size,
        height: size,
        borderRadius: radius,
        boxShadow,
      }}
    >
      <GradientFill stops={stops} angle={150} radius={radius} />
      <LeaveIcon name={icon} size={size / 2 - 2} strokeWidth={2} color={tokens.textColors.onFill} />
    </View>
  );
}
