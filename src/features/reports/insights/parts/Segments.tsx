import { StyleSheet, View } from 'react-native';

import { hidden } from '@/ui/theme/hidden';

import { STORY } from './storyColors';

/** One bar a story, lit up to the one that is shown. */
export const Segments = ({ count, index }: { count: number; index: number }) => (
  <View {...hidden()} style={styles.line}>
    {Array.from({ length: count }, (_, at) => (
      <View key={at} style={[styles.bar, { backgroundColor: at <= index ? STORY.ink : STORY.seg }]} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: 4, minHeight: 3 },
  bar: { flex: 1, height: 3, borderRadius: 2 },
});
