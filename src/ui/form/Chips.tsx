import { Pressable, StyleSheet, View } from 'react-native';

import { gradient } from '@/platform/gradient';
import { Text } from '@/ui/text/Text';
import { CHOICE_FILL, useFinish } from '@/ui/theme/finish';
import { innerRing, invalidRing } from '@/ui/theme/innerRing';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { chipA11y } from './chipA11y';

export interface ChoiceOption<V extends string = string> {
  readonly value: V;
  readonly label: string;
  readonly selected: boolean;
}

interface Props<V extends string> {
  label?: string | null;
  chips: readonly ChoiceOption<V>[];
  onSelect: (value: V) => void;
  invalid?: boolean;
  /** For a choice that belongs to the one above it. */
  sub?: boolean;
  a11yLabel?: string;
}

/** One choice out of a few, on chips that wrap. */
export function Chips<V extends string>({ label, chips, onSelect, invalid, sub = false, a11yLabel }: Props<V>) {
  return (
    <View
      accessibilityRole="radiogroup"
      accessibilityLabel={label || a11yLabel}
      style={[styles.group, sub && styles.sub]}
    >
      {label ? (
        <Text variant={sub ? 'caption' : 'label'} style={sub ? styles.subLabel : styles.label}>
          {label}
        </Text>
      ) : null}
      <View style={[styles.chips, invalid && styles.invalid]}>
        {chips.map((chip) => (
          <Chip key={chip.value} {...chip} sub={sub} onPress={() => onSelect(chip.value)} />
        ))}
      </View>
    </View>
  );
}

function Chip({ label, selected, sub, onPress }: ChoiceOption & { sub: boolean; onPress: () => void }) {
  const { flat, choice } = useFinish();
  const size = flat ? 'flat' : sub ? 'sub' : 'raised';
  const chosen = flat ? { backgroundColor: CHOICE_FILL[choice] } : styles.chosen;
  return (
    <Pressable
      {...chipA11y(label, selected)}
      hitSlop={sub || flat ? 4 : 0}
      onPress={onPress}
      style={pressDim(0.8, [chipSize[size], selected ? chosen : chipAtRest[size]])}
    >
      <Text variant="label" style={chipLabel[`${size === 'raised' ? 'full' : 'small'}${selected ? 'Chosen' : ''}`]}>
        {label}
      </Text>
    </Pressable>
  );
}

const { textColors, surfaces, line, flatShadow } = tokens;

const styles = StyleSheet.create({
  group: { gap: 8 },
  sub: {
    marginTop: 10,
    padding: 10,
    borderRadius: 18,
    backgroundColor: 'rgba(31,110,140,0.06)',
    boxShadow: 'inset 0 0 0 1px rgba(31,110,140,0.12)',
  },
  label: { color: textColors.secondary },
  subLabel: { marginHorizontal: 4, color: textColors.tertiary },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, borderRadius: 20 },
  invalid: invalidRing({ x: 4, y: 4 }),
  chosen: {
    backgroundColor: surfaces.trust,
    ...gradient('linear-gradient(180deg, #1F6E8C, #17566E)'),
    boxShadow: '0 6px 12px -6px rgba(23,86,110,0.6)',
  },
});

const chip = { justifyContent: 'center', paddingVertical: 6 } as const;
const chipSize = StyleSheet.create({
  flat: { ...chip, minHeight: 38, paddingHorizontal: 14, borderRadius: 99 },
  raised: { ...chip, minHeight: 44, paddingHorizontal: 16, borderRadius: 22 },
  sub: { ...chip, minHeight: 36, paddingHorizontal: 14, borderRadius: 18 },
});
const rest = { backgroundColor: surfaces.card } as const;
const chipAtRest = StyleSheet.create({
  flat: { ...rest, boxShadow: flatShadow.hair },
  raised: { ...rest, ...innerRing(1, line.hair2, { x: 16, y: 6 }) },
  sub: { ...rest, ...innerRing(1, line.hair2, { x: 14, y: 6 }) },
});
const chipLabel = StyleSheet.create({
  full: { color: textColors.primary },
  fullChosen: { color: textColors.onFill },
  small: { color: textColors.primary, fontSize: 13.5 },
  smallChosen: { color: textColors.onFill, fontSize: 13.5 },
});
