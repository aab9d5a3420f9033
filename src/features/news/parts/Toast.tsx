import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** What came of the last action. It stays until there is something else to say. */
export function Toast({ text }: { text: string | null }) {
  if (!text) return null;
  return (
    <View accessible accessibilityLiveRegion="polite" style={styles.panel}>
      <Text variant="meta" style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { padding: 12, borderRadius: 16, backgroundColor: tokens.tone.trust.bg },
  text: { textAlign: 'center', color: tokens.textColors.blueInk },
});
