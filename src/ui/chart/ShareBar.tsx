import { StyleSheet, View } from 'react-native';

import { hidden } from '@/ui/theme/hidden';

import { Hatch } from './Hatch';

interface Part {
  readonly key: string;
  readonly value: number;
  readonly color: string;
  readonly hatch?: readonly [string, string];
}

/** The parts of a whole side by side, each as wide as its share. Parts of nothing are left out; a sliver still fills the round end. */
export function ShareBar({ parts, height }: { parts: readonly Part[]; height: number }) {
  return (
    <View {...hidden()} style={[styles.bar, { height, borderRadius: height / 2 }]}>
      {parts
        .filter(({ value }) => value > 0)
        .map(({ key, value, color, hatch }) => (
          <View key={key} style={[styles.part, { flexGrow: value, minWidth: height / 2, backgroundColor: color }]}>
            {hatch && <Hatch colors={hatch} />}
          </View>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', gap: 3, overflow: 'hidden' },
  part: { flexBasis: 0 },
});
