import { StyleSheet, View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** What somebody wrote, in their own words. */
export function Quote({ text }: { text: string }) {
  return (
    <View style={styles.box}>
      <Text variant="body" style={styles.text}>
        {isolateText(text)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    marginTop: 8,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: tokens.line.hair,
    backgroundColor: tokens.surfaces.canvas,
  },
  text: { color: tokens.textColors.primary },
});
