/*
 * Draws chips as a radio group and passes on the value of the one tapped. It keeps no selection:
 * each option brings its own selected flag, so the choice moves only when the caller passes new
 * chips.
 */
import { StyleSheet } from 'react-native';

import { Chip, type ChipSkin } from '@/ui/form/Chip';
import { RadioGroup } from '@/ui/form/RadioGroup';
import { invalidRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

interface Option<Value extends string | number> {
  /**
   * Also the React key of the chip, so it must be unique within the row.
   */
  readonly value: Value;
  readonly label: string;
  /**
   * Nothing here checks that just one option is selected; that is up to the caller.
   */
  readonly selected: boolean;
  /** Pale, and said to be disabled; a tap still reaches the owner, who decides what it does. */
  readonly dim?: boolean;
}

interface Props<Value extends string | number> {
  chips: readonly Option<Value>[];
  onSelect: (value: Value) => void;
  a11yLabel: string;
  /**
   * Goes to the group itself and also draws a ring around the row as a whole, not around single
   * chips.
   */
  invalid?: boolean;
}

/** One choice out of a few. */
export function ChipRow<Value extends string | number>({ chips, onSelect, a11yLabel, invalid }: Props<Value>) {
  return (
    <RadioGroup invalid={invalid} accessibilityLabel={a11yLabel} style={[styles.row, invalid && styles.invalid]}>
      {chips.map(({ value, label, selected, dim = false }) => (
        <Chip
          key={value}
          label={label}
          selected={selected}
          aria-disabled={dim}
          skin={SKIN}
          onPress={() => onSelect(value)}
          style={dim && styles.dim}
        />
      ))}
    </RadioGroup>
  );
}

const { textColors, surfaces, line } = tokens;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  invalid: { borderRadius: 24, ...invalidRing({ x: 4, y: 4 }) },
  dim: { opacity: 0.5 },
});
/**
 * Shared by both skins, border width included, so a chip keeps its size when it is chosen. The
 * chosen skin gives the border the colour of the fill instead of removing it.
 */
const chip = { minHeight: 40, paddingVertical: 6, paddingHorizontal: 14, borderRadius: 20, borderWidth: 1 } as const;
const SKIN: ChipSkin = {
  rest: {
    box: { ...chip, backgroundColor: surfaces.card, borderColor: line.hair2 },
    text: { color: textColors.primary },
  },
  chosen: {
    box: { ...chip, backgroundColor: textColors.primary, borderColor: textColors.primary },
    text: { color: textColors.onFill },
  },
};
