import { View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { GradientFill } from '@/ui/theme/Gradient';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

const { stoneInk, blueInk, successInk } = tokens.textColors;
const TONES = {
  stone: { start: '#FBF7F0', end: '#EADFCD', ink: stoneInk },
  blue: { start: '#F1F7FA', end: '#DCEBF1', ink: blueInk },
  green: { start: '#F2FAF5', end: '#DDEFE4', ink: successInk },
};
export type HaloTone = keyof typeof TONES;

const SIZES = {
  default: {
    side: 72,
    radius: 24,
    glyph: 30,
    stroke: 1.8,
    shadow: 'inset 0 1px 0 #FFFFFF, 0 0 0 1px rgba(23,24,27,0.075), 0 10px 22px -12px rgba(64,44,20,0.35)',
  },
  /** The fingerprint step of the first set-up. */
  bio: {
    side: 112,
    radius: 36,
    glyph: 54,
    stroke: 1.5,
    shadow: 'inset 0 1px 0 #FFFFFF, 0 0 0 1px rgba(31,110,140,0.14), 0 18px 34px -18px rgba(31,110,140,0.6)',
  },
};

interface Props {
  icon: IconName;
  tone?: HaloTone;
  size?: keyof typeof SIZES;
}

/** The large soft badge over the words of an empty or finished page. */
export function Halo({ icon, tone = 'stone', size = 'default' }: Props) {
  const { start, end, ink } = TONES[tone];
  const { side, radius, glyph, stroke, shadow } = SIZES[size];
  const stops = [
    { offset: 0, color: start },
    { offset: 1, color: end },
  ];
  return (
    <View
      {...hidden()}
      style={{
        alignSelf: 'center',
        alignItems: 'center',
        justifyContent: 'center',
        width: side,
        height: side,
        borderRadius: radius,
        backgroundColor: end,
        boxShadow: shadow,
      }}
    >
      <GradientFill stops={stops} angle={160} radius={radius} />
      <PulseIcon name={icon} size={glyph} strokeWidth={stroke} color={ink} />
    </View>
  );
}
