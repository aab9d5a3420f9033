import { StyleSheet, View, type TextStyle, type ViewStyle } from 'react-native';

import { rtlText } from '@/core/format/direction';
import { gradient } from '@/platform/gradient';
import { Text } from '@/ui/text/Text';
import { CHOICE_FILL, useFinish } from '@/ui/theme/finish';
import { innerRing, invalidRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import { Chip, type ChipSkin } from './Chip';
import { RadioGroup } from './RadioGroup';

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
  const { flat, choice } = useFinish();
  const skin = flat ? flatSkin(CHOICE_FILL[choice]) : sub ? SUB_SKIN : RAISED_SKIN;
  return (
    <RadioGroup invalid={invalid} accessibilityLabel={label || a11yLabel} style={[styles.group, sub && styles.sub]}>
      {label ? (
        <Text variant={sub ? 'caption' : 'label'} style={sub ? styles.subLabel : styles.label}>
          {label}
        </Text>
      ) : null}
      <View style={[styles.chips, invalid && styles.invalid]}>
        {chips.map((chip) => (
          <Chip
            key={chip.value}
            label={chip.label}
            selected={chip.selected}
            skin={skin}
            hitSlop={sub || flat ? 4 : 0}
            onPress={() => onSelect(chip.value)}
          />
        ))}
      </View>
    </RadioGroup>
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
  // a label in the other language stays above its first chip
  label: { ...rtlText, color: textColors.secondary },
  subLabel: { ...rtlText, marginHorizontal: 4, color: textColors.tertiary },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, borderRadius: 20 },
  invalid: invalidRing({ x: 4, y: 4 }),
});

const full = { color: textColors.primary } as const;
const small = { ...full, fontSize: 13.5 } as const;

const skinOf = (size: ViewStyle, text: TextStyle, rest: ViewStyle, chosen: ViewStyle): ChipSkin => ({
  rest: { box: { ...size, backgroundColor: surfaces.card, ...rest }, text },
  chosen: { box: { ...size, ...chosen }, text: { ...text, color: textColors.onFill } },
});

/** The chosen chip of the raised look, wherever it stands. */
export const RAISED_CHOSEN: ViewStyle = {
  backgroundColor: surfaces.trust,
  ...gradient('linear-gradient(180deg, #1F6E8C, #17566E)'),
  boxShadow: '0 6px 12px -6px rgba(23,86,110,0.6)',
};

const sized = (minHeight: number, paddingHorizontal: number, borderRadius: number): ViewStyle => ({
  minHeight,
  paddingHorizontal,
  paddingVertical: 6,
  borderRadius,
});
export const RAISED_SKIN = skinOf(sized(44, 16, 22), full, innerRing(1, line.hair2, { x: 16, y: 6 }), RAISED_CHOSEN);
const SUB_SKIN = skinOf(sized(36, 14, 18), small, innerRing(1, line.hair2, { x: 14, y: 6 }), RAISED_CHOSEN);
const flatSkin = (fill: string) => skinOf(sized(38, 14, 99), small, FLAT_REST, { backgroundColor: fill });
const FLAT_REST: ViewStyle = { boxShadow: flatShadow.hair };
