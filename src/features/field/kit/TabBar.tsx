/*
 * Draws a row of equally wide chips as a tab list and hands the key of the pressed one to
 * `onChange`. No choice is stored here: the caller owns `value` and has to feed the new key back
 * in, or the highlight stays where it was.
 */
import { StyleSheet, View } from 'react-native';

import { Chip, type ChipSkin } from '@/ui/form/Chip';
import { GX } from '@/ui/looks/glass/gx';

import { SOFT_INK } from './ink';

interface Props<Key> {
  tabs: readonly (readonly [key: Key, label: string])[];
  /**
   * A key that no tab carries leaves the whole row unchosen.
   */
  value: Key;
  onChange: (key: Key) => void;
}

/** A row of equally wide tabs, one of them chosen. */
export function TabBar<Key extends string>({ tabs, value, onChange }: Props<Key>) {
  return (
    <View role="tablist" style={styles.bar}>
      {tabs.map(([key, label]) => (
        <Chip
          key={key}
          accessibilityRole="tab"
          label={label}
          skin={SKIN}
          hitSlop={0}
          selected={key === value}
          onPress={() => onChange(key)}
        />
      ))}
    </View>
  );
}

/**
 * Both looks spread this, so a tab keeps its size when it becomes the chosen one: at rest it has
 * the same border of 1, only transparent.
 */
const slot = { flex: 1, minHeight: 40, paddingHorizontal: 6, borderWidth: 1, borderRadius: 13 } as const;
const SKIN: ChipSkin = {
  lines: 1,
  narrow: true,
  rest: { box: { ...slot, borderColor: 'transparent' }, text: { color: SOFT_INK } },
  chosen: {
    box: { ...slot, borderColor: GX.sep, backgroundColor: '#FFFFFF' },
    text: { color: GX.label },
    weight: 'bold',
  },
};
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', padding: 3, borderRadius: 16, backgroundColor: 'rgba(120,120,128,0.12)' },
});
