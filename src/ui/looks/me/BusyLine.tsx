import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** In place of a sheet's buttons while something runs. */
export function BusyLine({ text }: { text: string }) {
  return (
    <View accessibilityLiveRegion="polite" style={styles.line}>
      <ActivityIndicator color={tokens.brand.trust} />
      <Text variant="body" style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10, minHeight: 52 },
  text: { flexShrink: 1, color: tokens.textColors.secondary },
});
