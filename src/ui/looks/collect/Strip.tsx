import { StyleSheet, View } from 'react-native';

import { hidden } from '@/ui/theme/hidden';

import { BUCKET_COLOR } from './collectColors';

/** A debt by its age: the colours follow the buckets, also where some of them are empty. */
export function Strip({ shares, height = 8 }: { shares: readonly number[]; height?: number }) {
  return (
    <View {...hidden()} style={[styles.track, { height, borderRadius: height }]}>
      {shares.map((share, i) => {
        const backgroundColor = BUCKET_COLOR[i + 1];
        return share > 0 ? <View key={backgroundColor} style={{ flex: share, backgroundColor }} /> : null;
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  track: { flexDirection: 'row', overflow: 'hidden', backgroundColor: 'rgba(23,24,27,0.07)' },
});
