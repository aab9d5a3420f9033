/*
 * Draws grey blocks roughly in the shape of the section that is loading. Tiles stand free in a
 * pair, while the other shapes share a card with a title block and differ in what is below it. The
 * sizes are fixed, as no data is known yet.
 */
import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

export type SkeletonShape = 'hero' | 'bars' | 'tiles' | 'list';

/**
 * Shares of the chart's height of 150: 0.6 gives a bar of 90. They are the React keys as well, so
 * no two may be equal, and the same holds for the widths below.
 */
const BARS = [0.6, 0.8, 0.7, 0.85, 0.55, 0.75];
const LINES = ['90%', '70%', '80%'] as const;

/** Holds the place of a section that is on its way. */
export function Skeleton({ shape }: { shape: SkeletonShape }) {
  // Tiles leave early because they have neither card nor title.
  if (shape === 'tiles') {
    return (
      <View {...hidden()} style={styles.row}>
        <View style={styles.tile} />
        <View style={styles.tile} />
      </View>
    );
  }
  return (
    <View {...hidden()} testID="skeleton">
      <PulseCard style={styles.card}>
        <View style={styles.title} />
        {shape === 'hero' && <View style={styles.gauge} />}
        {shape === 'bars' && (
          <View style={[styles.row, styles.chart]}>
            {BARS.map((share) => (
              <View key={share} style={[styles.bar, { height: 150 * share }]} />
            ))}
          </View>
        )}
        {shape === 'list' && LINES.map((width) => <View key={width} style={[styles.line, { width }]} />)}
      </PulseCard>
    </View>
  );
}

/**
 * Spread first in each style, so that a radius given after it wins, as for the tile.
 */
const blank = { borderRadius: 10, backgroundColor: tokens.tint.track } as const;
const styles = StyleSheet.create({
  card: { gap: 14, padding: 16 },
  row: { flexDirection: 'row', gap: 10 },
  tile: { ...blank, flex: 1, height: 112, borderRadius: 22 },
  title: { ...blank, width: '55%', height: 16 },
  gauge: { ...blank, alignSelf: 'center', width: 220, height: 110, borderRadius: 110 },
  chart: { height: 150, alignItems: 'flex-end' },
  bar: { ...blank, flex: 1 },
  line: { ...blank, height: 14 },
});
