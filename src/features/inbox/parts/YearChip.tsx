import { Pressable, StyleSheet } from 'react-native';

import { tx, type ViewContext } from '@/core/format/viewContext';
import { chipA11y } from '@/ui/form/chipA11y';
import { Text } from '@/ui/text/Text';
import { innerRing } from '@/ui/theme/innerRing';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  ctx: ViewContext;
  /** Null for all years. */
  year: number | null;
  selected: boolean;
  onSelect: (year: number | null) => void;
}

export function YearChip({ ctx, year, selected, onSelect }: Props) {
  const label = year === null ? (tx(ctx, 'register.all_years') ?? '') : String(year);
  return (
    <Pressable {...chipA11y(label, selected)} onPress={() => onSelect(year)} style={selected ? chosen : resting}>
      <Text variant="label" style={selected ? styles.chosenLabel : styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

const { surfaces, line, textColors } = tokens;
const chip = { justifyContent: 'center', minHeight: 36, borderRadius: 18 } as const;
const styles = StyleSheet.create({
  chosen: { ...chip, paddingHorizontal: 14, backgroundColor: surfaces.trust },
  resting: { ...chip, backgroundColor: surfaces.card, ...innerRing(1, line.hair, { x: 14, y: 0 }) },
  chosenLabel: { color: textColors.onFill },
  label: { color: textColors.primary },
});
const chosen = pressDim(0.8, styles.chosen);
const resting = pressDim(0.8, styles.resting);
