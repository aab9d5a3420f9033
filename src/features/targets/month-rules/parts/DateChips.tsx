/*
 * Draws a wrapping row of small chips, each with a day above its weekday, or nothing when the list
 * is empty, so a caller can mount it without checking first. Each chip is one accessible element
 * labelled with both texts, and its date is the React key, so dates must not repeat.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { MetricView } from '../model/metricVM';

/** The days on which nobody was visited. */
export const DateChips = ({ dates }: Pick<MetricView, 'dates'>) =>
  dates.length > 0 ? (
    <View style={styles.line}>
      {dates.map(({ date, day, weekday }) => (
        <View key={date} accessible accessibilityLabel={`${day} ${weekday}`} style={styles.chip}>
          <Text variant="bodyLarge" weight="heavy" style={styles.ink}>
            {day}
          </Text>
          <Text variant="micro" style={styles.ink}>
            {weekday}
          </Text>
        </View>
      ))}
    </View>
  ) : null;

const { fill, ink } = tokens.status.danger;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    alignItems: 'center',
    minWidth: 52,
    paddingVertical: 6,
    paddingHorizontal: 8,
    borderRadius: 12,
    backgroundColor: fill,
  },
  ink: { color: ink },
});
