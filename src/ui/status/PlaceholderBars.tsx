import { StyleSheet, View } from 'react-native';

import { hidden } from '@/ui/theme/hidden';

/** Stands in for three lines of a card. It does not move: a list shows many of them at once. */
export function PlaceholderBars() {
  return (
    <View {...hidden()} style={styles.bars}>
      <View style={[styles.bar, { width: '90%' }]} />
      <View style={[styles.bar, { width: '60%' }]} />
      <View style={[styles.bar, { width: '75%' }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  bars: { gap: 10 },
  bar: { height: 14, borderRadius: 7, backgroundColor: 'rgba(23,24,27,0.07)' },
});
