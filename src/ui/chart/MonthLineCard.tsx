import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { CHANGE_INK } from './chartColors';
import type { MonthLine } from './monthChart';

/** A month in words: its figure, its target and last year's. */
export function MonthLineCard({ month }: { month: MonthLine }) {
  const { title, value, target, pct, tone, ly, a11y } = month;
  return (
    <View accessible accessibilityLabel={a11y} style={[styles.card, tone === 'up' && styles.good]}>
      <View style={styles.line}>
        <Text variant="label" weight="bold" numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <Text variant="label" weight="bold" style={styles.figure}>
          {value}
        </Text>
      </View>
      {target || pct ? (
        <View style={styles.line}>
          <Text variant="caption" style={styles.target}>
            {target ?? ''}
          </Text>
          {pct ? (
            <Text variant="caption" weight="bold" style={[styles.figure, tone && { color: CHANGE_INK[tone] }]}>
              {pct}
            </Text>
          ) : null}
        </View>
      ) : null}
      {ly ? (
        <Text variant="caption" numberOfLines={1} style={styles.lastYear}>
          {ly}
        </Text>
      ) : null}
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  card: {
    gap: 3,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: 14,
    backgroundColor: 'rgba(23,24,27,0.04)',
  },
  good: { backgroundColor: 'rgba(22,87,58,0.07)' },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 10 },
  title: { flexShrink: 1, color: textColors.primary },
  figure: { color: textColors.primary, fontVariant: ['tabular-nums'] },
  target: { flexShrink: 1, color: textColors.secondary },
  lastYear: { color: textColors.tertiary },
});
