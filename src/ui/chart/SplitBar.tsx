import { StyleSheet, View } from 'react-native';

import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { STATUS_FILL, type PharmacyStatus } from './chartColors';
import { ShareBar } from './ShareBar';

export interface SplitEntry {
  readonly key: PharmacyStatus;
  readonly label: string;
  readonly sub: string | null;
  readonly count: string;
  readonly value: number;
}

/** How the pharmacies of an area do: one bar, and a column of words for each part. */
export function SplitBar({ split }: { split: readonly SplitEntry[] }) {
  if (!split.some(({ value }) => value > 0)) return null;
  return (
    <View style={styles.block}>
      <ShareBar height={14} parts={split.map(({ key, value }) => ({ key, value, color: STATUS_FILL[key] }))} />
      <View style={styles.legend}>
        {split.map(({ key, label, sub, count }) => (
          <View key={key} accessible accessibilityLabel={joinA11y(label, sub, count)} style={styles.column}>
            <View>
              <View style={styles.head}>
                <View style={[styles.dot, { backgroundColor: STATUS_FILL[key] }]} />
                <Text variant="caption" numberOfLines={1} style={styles.label}>
                  {label}
                </Text>
              </View>
              {sub ? (
                <Text variant="micro" weight="regular" numberOfLines={2} style={styles.sub}>
                  {sub}
                </Text>
              ) : null}
            </View>
            <Figure size={18} color={textColors.primary}>
              {count}
            </Figure>
          </View>
        ))}
      </View>
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  block: { gap: 14 },
  legend: { flexDirection: 'row', gap: 10 },
  // the counts stand on one line, also where only one part has a line more
  column: { flex: 1, justifyContent: 'space-between', gap: 2 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 9, height: 9, borderRadius: 5 },
  label: { flexShrink: 1, color: textColors.secondary },
  sub: { color: textColors.tertiary },
});
