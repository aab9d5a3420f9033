/*
 * Shows the position in a document as a row of dots with a text beside it. Screen readers meet the
 * whole bar as one element with its own label, which Android also announces politely when it
 * changes.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/**
 * Upper limit for the dots, so that a long document does not overflow the row.
 */
const MAX_DOTS = 12;

export function PageBar({
  text,
  a11y,
  current,
  count,
}: {
  text: string;
  a11y: string;
  current: number;
  count: number;
}) {
  // Page numbers start at 1, like current, so the two can be compared directly. Five pages give 1
  // to 5; thirty pages give 1 to 12, and the text carries the exact position.
  const pages = Array.from({ length: Math.min(count, MAX_DOTS) }, (_, at) => at + 1);
  return (
    <View accessible accessibilityLabel={a11y} accessibilityLiveRegion="polite" style={styles.bar}>
      {pages.map((page) => (
        <View key={page} style={[styles.dot, page === current && styles.current]} />
      ))}
      <Text variant="caption" style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5, paddingVertical: 10 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: tokens.line.hair2 },
  current: { width: 16, backgroundColor: tokens.textColors.blueInk },
  text: { marginStart: 6, color: tokens.textColors.secondary },
});
