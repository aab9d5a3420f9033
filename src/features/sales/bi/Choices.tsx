/*
 * Draws a wrapping row of chips to choose from, as radio buttons or as checkboxes. It keeps no
 * selection of its own: the caller marks the selected choices and gets the key of a pressed one
 * through onPress. So `single` changes only the roles, and the caller must see to it that one
 * choice is selected at most.
 */
import { StyleSheet, View } from 'react-native';

import { Chip, type ChipSkin } from '@/ui/form/Chip';
import { tokens } from '@/ui/theme/tokens';

export interface Choice<Key> {
  /**
   * Also the React key, so it must be unique among the choices.
   */
  readonly key: Key;
  readonly label: string;
  readonly selected: boolean;
  readonly disabled?: boolean;
}

interface Props<Key> {
  choices: readonly Choice<Key>[];
  onPress: (key: Key) => void;
  /** Only one can be chosen. */
  single?: boolean;
  /** In columns of one width. */
  grid?: boolean;
}

export const Choices = <Key extends string | number>({ choices, onPress, single, grid }: Props<Key>) => (
  <View role={single ? 'radiogroup' : undefined} style={styles.wrap}>
    {choices.map(({ key, label, selected, disabled }) => (
      <Chip
        key={key}
        accessibilityRole={single ? 'radio' : 'checkbox'}
        label={label}
        selected={selected}
        disabled={disabled}
        skin={SKIN}
        hitSlop={3}
        style={[grid && styles.cell, disabled && styles.off]}
        onPress={() => onPress(key)}
      />
    ))}
  </View>
);

const { textColors, line, flat } = tokens;
const box = {
  minHeight: 40,
  justifyContent: 'center',
  paddingHorizontal: 14,
  borderRadius: 20,
  borderWidth: 1,
} as const;
/**
 * Both states share one box with a border, so a chip keeps its frame when it is chosen.
 */
const SKIN: ChipSkin = {
  rest: { box: { ...box, borderColor: line.hair2 }, text: { fontSize: 13, color: textColors.primary } },
  chosen: {
    box: { ...box, borderColor: flat.charcoal, backgroundColor: flat.charcoal },
    text: { fontSize: 13, color: textColors.onFill },
  },
};
/**
 * The gap of 6 is twice the chips' hitSlop of 3, so neighbours' touch areas meet without
 * overlapping.
 */
const styles = StyleSheet.create({
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  cell: { flexBasis: '30%', flexGrow: 1, paddingHorizontal: 4 },
  off: { opacity: 0.35 },
});
