import { StyleSheet, View } from 'react-native';

import { toLatinDigits } from '@/core/format/bidi';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GX } from '@/ui/looks/glass/gx';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { SOFT_INK } from './ink';

export interface Count {
  /** Unique in its strip. */
  readonly label: string;
  readonly value: string | number;
  readonly color?: string;
}

/** Two to four figures side by side, on a card. */
export const CountStrip = ({ counts }: { counts: readonly Count[] }) => (
  <GlassCard variant="soft" style={styles.strip}>
    {counts.map((count, at) => (
      <Stat key={count.label} {...count} divided={at > 0} />
    ))}
  </GlassCard>
);

function Stat({ label, value, color = GX.label, divided }: Count & { divided: boolean }) {
  const figure = toLatinDigits(String(value));
  return (
    <View accessible accessibilityLabel={joinA11y(label, figure)} style={[styles.cell, divided && styles.divided]}>
      <Text narrow variant="title" weight="bold" numberOfLines={1} style={[styles.centred, { color }]}>
        {figure}
      </Text>
      <Text narrow variant="micro" style={[styles.centred, styles.label]}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', paddingVertical: 10 },
  cell: { flex: 1, paddingHorizontal: 4 },
  divided: { borderStartWidth: 1, borderStartColor: GX.sep },
  centred: { textAlign: 'center' },
  label: { color: SOFT_INK },
});
