import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

import type { CardTone } from '../model/card';
import { stopsOf } from './stopsOf';

interface Props {
  tone: CardTone;
  icon: IconName;
  size: number;
  radius: number;
  glyph: number;
}

/** The coloured sign of a service. */
export function IconSquare({ tone, icon, size, radius, glyph }: Props) {
  const colours = tokens.tileGradient[tone];
  const shape = { width: size, height: size, borderRadius: radius, boxShadow: `0 6px 14px -8px ${colours[1]}` };
  return (
    <View style={[styles.square, shape]}>
      <GradientFill stops={stopsOf(colours)} angle={150} radius={radius} />
      <View style={[styles.shine, { borderRadius: radius }]} />
      <LeaveIcon name={icon} size={glyph} strokeWidth={2} color={tokens.textColors.onFill} />
    </View>
  );
}

const styles = StyleSheet.create({
  square: { flexShrink: 0, alignItems: 'center', justifyContent: 'center' },
  shine: { ...StyleSheet.absoluteFill, boxShadow: 'inset 0 1px 0 rgba(255,255,255,0.28)' },
});
