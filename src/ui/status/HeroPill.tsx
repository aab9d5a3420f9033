import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** A word on the state of things, under the figure of a `SummaryHero`. */
export function HeroPill({ label, ink }: { label: string; ink: string }) {
  return (
    <View style={styles.row}>
      <View accessible accessibilityLabel={label} accessibilityRole="text" style={styles.pill}>
        <Text variant="caption" weight="semibold" style={[styles.label, { color: ink }]}>
          {label}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginTop: 12 },
  pill: { paddingVertical: 4, paddingHorizontal: 11, borderRadius: 999, backgroundColor: tokens.textColors.onFill },
  label: { fontSize: 11, lineHeight: 15 },
});
