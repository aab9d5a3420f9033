import { StyleSheet, View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import { Text } from '@/ui/text/Text';
import { CHOICE_FILL, useFinish } from '@/ui/theme/finish';
import { innerRing, invalidRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import type { ChoiceOption } from './Chips';
import { RadioGroup } from './RadioGroup';

export interface KindRow<V extends string = string> extends ChoiceOption<V> {
  readonly desc?: string | null;
}

interface Props<V extends string> {
  rows: readonly KindRow<V>[];
  onSelect: (value: V) => void;
  invalid?: boolean;
  a11yLabel?: string;
}

/** One choice out of a few that need a line of explanation. */
export function KindList<V extends string>({ rows, onSelect, invalid, a11yLabel }: Props<V>) {
  return (
    <RadioGroup invalid={invalid} accessibilityLabel={a11yLabel} style={[styles.list, invalid && styles.invalid]}>
      {rows.map((row) => (
        <Kind key={row.value} {...row} onPress={() => onSelect(row.value)} />
      ))}
    </RadioGroup>
  );
}

function Kind({ label, desc, selected, onPress }: KindRow & { onPress: () => void }) {
  const fill = CHOICE_FILL[useFinish().choice];
  return (
    <PressRow
      accessibilityRole="radio"
      accessibilityLabel={desc ? `${label}. ${desc}` : label}
      selected={selected}
      onPress={onPress}
      dim={0.8}
      style={[styles.card, selected ? innerRing(1.5, fill, CARD_INSET) : styles.cardAtRest]}
    >
      <View style={[styles.mark, selected && { borderWidth: 6, borderColor: fill }]} />
      <View style={styles.column}>
        <Text variant="label" weight="semibold" style={styles.label}>
          {label}
        </Text>
        {desc ? (
          <Text variant="caption" style={styles.desc}>
            {desc}
          </Text>
        ) : null}
      </View>
    </PressRow>
  );
}

const CARD_INSET = { x: 14, y: 12 };
const { textColors, surfaces, line, flatShadow } = tokens;
const styles = StyleSheet.create({
  list: { gap: 8, borderRadius: 18 },
  invalid: invalidRing({ x: 4, y: 4 }),
  card: {
    minHeight: 60,
    borderRadius: 16,
    backgroundColor: surfaces.card,
  },
  cardAtRest: { paddingHorizontal: CARD_INSET.x, paddingVertical: CARD_INSET.y, boxShadow: flatShadow.hair },
  mark: { width: 20, height: 20, borderRadius: 10, borderWidth: 1.5, borderColor: line.hair2 },
  column: { flex: 1, gap: 2 },
  label: { color: textColors.primary },
  desc: { color: textColors.secondary },
});
