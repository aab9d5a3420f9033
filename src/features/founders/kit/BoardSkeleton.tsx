/*
 * Grey blocks in the rough shape of a board: two tiles side by side, a strip, a heading and a tall
 * card. `Loaded` shows it only while a read has neither data nor an error.
 */
import { StyleSheet, View } from 'react-native';

import { Skeleton } from '@/ui/status/Skeleton';
import { hidden } from '@/ui/theme/hidden';

/** While a screen's first data is on its way. */
export const BoardSkeleton = () => (
  <View {...hidden()} style={styles.column}>
    <View style={styles.pair}>
      <Skeleton style={[styles.block, styles.half]} />
      <Skeleton style={[styles.block, styles.half]} />
    </View>
    <Skeleton style={[styles.block, { height: 70 }]} />
    <Skeleton style={styles.title} />
    <Skeleton style={[styles.block, { height: 240 }]} />
  </View>
);

/**
 * The heading's bar sets its own radius instead of taking `block`, whose 20 is too round for a
 * height of 22.
 */
const styles = StyleSheet.create({
  column: { gap: 10 },
  pair: { flexDirection: 'row', gap: 10 },
  block: { borderRadius: 20 },
  half: { flex: 1, height: 96 },
  title: { width: 140, height: 22, marginTop: 10, borderRadius: 8 },
});
