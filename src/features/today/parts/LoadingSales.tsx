/*
 * Draws still grey bars in place of the sales figures: three stacked ones, then a row of three
 * blocks.
 */
import { StyleSheet, View } from 'react-native';

import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

/**
 * Called as a plain function, not used as a component. Its width is a share of the parent.
 */
const bar = (width: `${number}%`, height: number) => (
  <View style={{ width, height, borderRadius: 8, backgroundColor: tokens.tint.track }} />
);

/** As large as the figures that take its place. */
export const LoadingSales = () => (
  <View {...hidden()} style={styles.column}>
    {bar('55%', 12)}
    {bar('45%', 36)}
    {bar('100%', 10)}
    <View style={styles.tiles}>
      {bar('31%', 48)}
      {bar('31%', 48)}
      {bar('31%', 48)}
    </View>
  </View>
);

/**
 * Three blocks of 31% take 93% of the row, and space-between splits the other 7% into two gaps of
 * 3.5%.
 */
const styles = StyleSheet.create({
  column: { gap: 12 },
  tiles: { flexDirection: 'row', justifyContent: 'space-between' },
});
