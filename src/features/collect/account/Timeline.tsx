/*
 * Draws dated points side by side on a horizontal line, in the order in which they are given.
 * Spacing is equal and does not reflect the time between the dates.
 */
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { dmy } from '@/core/format/days';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Meta } from '../kit/captions';
import { BRAND_RED, TEAL } from '../kit/RedBox';

/**
 * Sorting is up to the caller, and the key must be unique within one timeline.
 */
export interface TimelineItem {
  readonly key: string;
  readonly tone: 'done' | 'next' | 'today';
  readonly label: string;
  readonly date: string;
}

/**
 * Has to hold a colour for every tone, as the dots look theirs up here.
 */
const DOT = { done: TEAL, next: 'rgba(23,24,27,0.18)', today: BRAND_RED };

/**
 * The line comes first so that the dots are painted over it. Dates are cut to their first five
 * characters to fit the narrow columns.
 */
export const Timeline = ({ items }: { items: readonly TimelineItem[] }) => (
  <View style={styles.row}>
    <View style={styles.line} />
    {items.map(({ key, tone, label, date }) => (
      <View key={key} style={styles.column}>
        <View style={[styles.dot, { backgroundColor: DOT[tone] }]} />
        <Text
          narrow
          variant="caption"
          weight="semibold"
          numberOfLines={1}
          adjustsFontSizeToFit
          style={{ color: tokens.textColors[tone === 'today' ? 'redInk' : 'primary'] }}
        >
          {label}
        </Text>
        <Meta text={isolate(dmy(date).slice(0, 5))} />
      </View>
    ))}
  </View>
);

/**
 * The line is 2 high and starts at 5, so its middle is at 6, the centre of a dot of 12.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  line: { position: 'absolute', top: 5, start: '10%', end: '10%', height: 2, backgroundColor: 'rgba(23,24,27,0.08)' },
  column: { flex: 1, alignItems: 'center', gap: 3 },
  dot: { width: 12, height: 12, borderRadius: 6 },
});
