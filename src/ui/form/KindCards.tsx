import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { innerRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import type { ChoiceOption } from './Chips';
import { RadioGroup } from './RadioGroup';

interface Props<V extends string> {
  kinds: readonly (ChoiceOption<V> & { readonly icon: IconName })[];
  onSelect: (value: V) => void;
}

/** One choice out of two to four, on cards side by side. */
export function KindCards<V extends string>({ kinds, onSelect }: Props<V>) {
  return (
    <RadioGroup style={styles.row}>
      {kinds.map(({ value, label, icon, selected }) => (
        <Press
          key={value}
          accessibilityRole="radio"
          accessibilityLabel={label}
          selected={selected}
          onPress={() => onSelect(value)}
          style={[styles.card, selected ? styles.chosen : styles.rest]}
        >
          <View style={[styles.tile, { backgroundColor: (selected ? tone.trust : tone.stone).bg }]}>
            <LeaveIcon name={icon} size={18} color={selected ? textColors.blueInk : textColors.stoneInk} />
          </View>
          <Text variant="label" weight="semibold" style={styles.label}>
            {label}
          </Text>
        </Press>
      ))}
    </RadioGroup>
  );
}

const { tone, textColors, surfaces, brand, line } = tokens;
const centre = { alignItems: 'center', justifyContent: 'center' } as const;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  // a long word takes room from its neighbours
  card: {
    ...centre,
    flexGrow: 1,
    flexShrink: 1,
    gap: 8,
    minHeight: 96,
    borderRadius: 18,
    backgroundColor: surfaces.card,
  },
  rest: innerRing(1, line.hair2, { x: 6, y: 12 }),
  chosen: innerRing(2, brand.trust, { x: 6, y: 12 }),
  tile: { ...centre, width: 36, height: 36, borderRadius: 11 },
  label: { color: textColors.primary, textAlign: 'center' },
});
