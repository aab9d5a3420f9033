import { StyleSheet, View } from 'react-native';

import { Card } from '@/ui/list/Card';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { DetailsRow } from '../model/detailsVM';

/** Names and values, one below the other. */
export function DetailsRows({ rows }: { rows: readonly DetailsRow[] }) {
  return (
    <Card>
      {rows.map(({ key, label, value, sub, a11y }, at) => (
        <View key={key} accessible accessibilityLabel={a11y} style={[styles.row, at > 0 && styles.next]}>
          <Text variant="label" style={styles.label}>
            {label}
          </Text>
          <View style={styles.end}>
            <Text variant="body" weight="semibold" style={styles.value}>
              {value}
            </Text>
            {sub && (
              <Text variant="meta" style={styles.sub}>
                {sub}
              </Text>
            )}
          </View>
        </View>
      ))}
    </Card>
  );
}

const { textColors, line } = tokens;
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingVertical: 10,
    marginHorizontal: 16,
  },
  next: { borderTopWidth: 1, borderTopColor: line.hair },
  label: { flexGrow: 1, flexShrink: 0, color: textColors.secondary },
  end: { flexShrink: 1, alignItems: 'flex-end' },
  value: { color: textColors.primary },
  sub: { color: textColors.secondary },
});
