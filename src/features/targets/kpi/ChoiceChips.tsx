/*
 * Draws chips in a line that wraps, and reports the key of the one that is tapped. It keeps no
 * choice of its own: a tap changes nothing on screen until the owner passes new `choices`.
 */
import { StyleSheet, View } from 'react-native';

import { Chip, type ChipSkin } from '@/ui/form/Chip';
import { tokens } from '@/ui/theme/tokens';

export interface Choice<Key extends string> {
  readonly key: Key;
  readonly label: string;
  /**
   * Read for each chip by itself; nothing here holds it to one at a time.
   */
  readonly on: boolean;
}

interface Props<Key extends string> {
  choices: readonly Choice<Key>[];
  onPick: (key: Key) => void;
}

/** Which part of a list is shown. Without choices it takes no room. */
export const ChoiceChips = <Key extends string>({ choices, onPick }: Props<Key>) =>
  choices.length > 0 ? (
    <View style={styles.line}>
      {choices.map(({ key, label, on }) => (
        <Chip
          key={key}
          accessibilityRole="button"
          label={label}
          selected={on}
          skin={SKIN}
          onPress={() => onPick(key)}
        />
      ))}
    </View>
  ) : null;

const { status, surfaces, textColors } = tokens;
/**
 * Both looks share this box. At rest the border has the colour of the ground, so a chip keeps its
 * size when chosen. The radius of 17 is half of 34, which rounds the ends.
 */
const chip = { minHeight: 34, paddingHorizontal: 12, borderWidth: 1.5, borderRadius: 17 } as const;
const SKIN: ChipSkin = {
  variant: 'caption',
  lines: 1,
  rest: {
    box: { ...chip, borderColor: surfaces.neutralFill, backgroundColor: surfaces.neutralFill },
    text: { color: textColors.stoneInk },
  },
  chosen: {
    box: { ...chip, borderColor: status.info.ink, backgroundColor: status.info.fill },
    text: { color: status.info.ink },
    weight: 'semibold',
  },
};
const styles = StyleSheet.create({ line: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } });
