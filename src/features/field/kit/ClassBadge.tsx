/*
 * Draws a class as a small coloured badge.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';

import { TONES } from './ink';

/** The client's class. */
export function ClassBadge({ cls }: { cls: string }) {
  // The match is exact: A is green, B is blue, and anything else, a lowercase a included, is gray.
  const { bg, fg } = TONES[cls === 'A' ? 'green' : cls === 'B' ? 'blue' : 'gray'];
  return (
    <View style={[styles.badge, { backgroundColor: bg }]}>
      <Text fixed variant="micro" weight="bold" style={{ color: fg }}>
        {cls}
      </Text>
    </View>
  );
}

/**
 * A minimum width keeps one letter square, while longer text can widen it.
 */
const styles = StyleSheet.create({
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 20,
    height: 20,
    paddingHorizontal: 4,
    borderRadius: 6,
  },
});
