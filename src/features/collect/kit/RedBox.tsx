import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { fmt } from '@/ui/looks/collect/collectText';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { TABULAR } from './captions';

export const BRAND_RED = '#E30613';
export const TEAL = '#1F6E8C';

/** One figure on the red face of a card. */
export function RedBox({ label, value, lit = false }: { label: string; value: number; lit?: boolean }) {
  const ink = { color: lit ? tokens.textColors.redInk : '#FFFFFF' };
  return (
    <View style={[styles.box, lit && styles.lit]}>
      <Text narrow variant="caption" weight="semibold" numberOfLines={1} adjustsFontSizeToFit style={ink}>
        {label}
      </Text>
      <Text narrow variant="meta" weight="bold" numberOfLines={1} adjustsFontSizeToFit style={[ink, TABULAR]}>
        {isolate(fmt(value))}
      </Text>
    </View>
  );
}

export const RedFace = ({ children }: PropsWithChildren) => <View style={styles.face}>{children}</View>;

const styles = StyleSheet.create({
  // darker than the brand's red, on which white words in a light box are too faint
  face: { flexDirection: 'row', gap: 6, padding: 8, borderRadius: 20, backgroundColor: '#B8040F' },
  box: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingVertical: 10,
    paddingHorizontal: 2,
    borderRadius: 13,
    backgroundColor: 'rgba(255,255,255,0.18)',
  },
  lit: { backgroundColor: '#FFFFFF' },
});
