/*
 * Draws a coloured dot and a caption for each line of a visit's map. With inWords the caption and
 * the spoken label also carry the value, such as "Start · 900 m away"; otherwise the label stands
 * alone.
 */
import { StyleSheet, View } from 'react-native';

import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export interface MapLine {
  readonly key: string;
  /**
   * Used as a key into tokens.brand for the dot, so a new tone needs a brand colour of that name.
   */
  readonly tone: 'red' | 'trust';
  readonly label: string;
  /** The place in words. */
  readonly value: string;
}

/** What the pins mean; without a map, also where they are. */
export function MapLegend({ lines, inWords }: { lines: readonly MapLine[]; inWords: boolean }) {
  return (
    <View style={styles.lines}>
      {lines.map(({ key, tone, label, value }) => (
        <View key={key} accessible accessibilityLabel={inWords ? joinA11y(label, value) : label} style={styles.line}>
          <View style={[styles.dot, { backgroundColor: tokens.brand[tone] }]} />
          <Text variant="caption" style={styles.text}>
            {inWords ? [label, value].filter(Boolean).join(' · ') : label}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * A dot is a 10 by 10 square rounded by half its side.
 */
const styles = StyleSheet.create({
  lines: { gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  text: { flexShrink: 1, color: tokens.textColors.secondary },
});
