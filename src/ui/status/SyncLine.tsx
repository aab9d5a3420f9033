import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

const { blueInk } = tokens.textColors;

/** The list is being filled. The bar stands for work, not for how much of it is done. */
export function SyncLine({ text }: { text: string }) {
  return (
    <View accessible accessibilityRole="progressbar" accessibilityLabel={text} style={styles.banner}>
      <ActivityIndicator size="small" color={blueInk} />
      <View style={styles.column}>
        <Text variant="label" style={styles.text}>
          {text}
        </Text>
        <View {...hidden()} style={styles.track}>
          <View style={styles.bar} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 14,
    borderRadius: 16,
    backgroundColor: tokens.surfaces.infoFill,
  },
  column: { flex: 1, gap: 8 },
  text: { color: blueInk },
  track: { height: 4, borderRadius: 2, backgroundColor: 'rgba(23,86,110,0.14)' },
  bar: { width: '45%', height: 4, borderRadius: 2, backgroundColor: tokens.surfaces.trust },
});
