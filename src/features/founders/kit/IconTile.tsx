/*
 * Draws an icon on a filled tile, as a rounded square or as a smaller circle. A single `tone`
 * gives both the icon's colour and the fill, so the two come as a matching pair.
 */
import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';

import { Icon } from './Icon';
import { type FilledTone, TONES } from './tones';

interface Props {
  icon: IconName;
  tone: FilledTone;
  round?: boolean;
}

export function IconTile({ icon, tone, round = false }: Props) {
  const { ink, fill } = TONES[tone];
  return (
    <View style={[styles.tile, round ? styles.round : styles.square, { backgroundColor: fill }]}>
      <Icon name={icon} color={ink} size={round ? 16 : 18} />
    </View>
  );
}

/**
 * `round` is a circle because 15 is half of 30; the square's 11 of 34 only softens its corners.
 */
const styles = StyleSheet.create({
  tile: { flexShrink: 0, alignItems: 'center', justifyContent: 'center' },
  square: { width: 34, height: 34, borderRadius: 11 },
  round: { width: 30, height: 30, borderRadius: 15 },
});
