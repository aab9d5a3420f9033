import { StyleSheet, View } from 'react-native';

import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

import { stopsOf } from './stopsOf';
import { TrainingIcon, type TrainingIconName } from './TrainingIcon';

const TONES = {
  ...tokens.tileGradient,
  red: [tokens.brand.red, tokens.surfaces.redDeep],
  plum: [tokens.tone.plum.fg, tokens.tone.plum.ink],
} as const;
export type Tone = keyof typeof TONES;

interface Props {
  icon: TrainingIconName;
  tone: Tone;
  size?: number;
  /** Not earned yet. */
  off?: boolean;
}

/** The round badge of an area, a course or a prize. */
export function Glyph({ icon, tone, size = 42, off = false }: Props) {
  const [from, to] = TONES[tone];
  const box = { width: size, height: size, borderRadius: size / 2, backgroundColor: off ? '#EFEFEC' : to };
  return (
    <View style={[styles.box, box]}>
      {!off && <GradientFill angle={150} radius={size / 2} stops={stopsOf(from, to)} />}
      <TrainingIcon name={icon} size={Math.round(size * 0.48)} color={off ? '#9A9AA0' : tokens.textColors.onFill} />
    </View>
  );
}

const styles = StyleSheet.create({ box: { flexShrink: 0, alignItems: 'center', justifyContent: 'center' } });
