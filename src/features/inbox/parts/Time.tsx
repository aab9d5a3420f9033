import { StyleSheet } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** When something was, in one short line. */
export function Time({ text }: { text: string }) {
  return (
    <Text variant="caption" weight="regular" numberOfLines={1} style={styles.time}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({ time: { fontSize: 12, color: tokens.textColors.tertiary, flexShrink: 0 } });
