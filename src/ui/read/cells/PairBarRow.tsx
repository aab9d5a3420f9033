import { StyleSheet, View } from 'react-native';

import { pairWidth } from '@/ui/chart/barGeometry';
import { PAIR } from '@/ui/chart/chartColors';
import { Track } from '@/ui/chart/Track';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export interface PairBar {
  readonly label: string;
  readonly value: string | null;
  /** In percent of the larger of the two. */
  readonly fill: number | null;
}

interface Props {
  bar: PairBar;
  now: boolean;
  /** Of the longest value of the card. */
  valueWidth: number;
}

/** One of two figures that are compared. All labels and values are as wide, so that the bars have one scale. */
export function PairBarRow({ bar: { label, value, fill }, now, valueWidth }: Props) {
  return (
    <View style={styles.line}>
      <Text variant="caption" numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      <View style={styles.track}>
        <Track height={8} fill={pairWidth(fill ?? 0)} color={now ? PAIR.now : PAIR.prev} />
      </View>
      <Text
        variant="caption"
        weight="bold"
        numberOfLines={1}
        style={[styles.value, { minWidth: Math.max(40, valueWidth) }, now && styles.now]}
      >
        {value ?? ''}
      </Text>
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { width: 58, color: textColors.secondary },
  track: { flex: 1 },
  value: { color: textColors.secondary, fontVariant: ['tabular-nums'] },
  now: { color: textColors.primary },
});
