import { StyleSheet, View } from 'react-native';

import { GX } from '@/ui/looks/glass/gx';

const SEGMENTS = [0, 1, 2, 3, 4, 5] as const;

/** How far a doctor has come with a brand. The first stage is 0, and fills one segment. */
export const StageBar = ({ stage, height = 7 }: { stage: number | null; height?: number }) => (
  <View style={styles.row}>
    {SEGMENTS.map((at) => (
      <View
        key={at}
        style={[styles.segment, { height, borderRadius: height / 2 }, stage !== null && at <= stage && styles.filled]}
      />
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 4 },
  segment: { flex: 1, backgroundColor: GX.tint.gray.bg },
  filled: { backgroundColor: GX.red },
});
