import { StyleSheet, View } from 'react-native';

import { lookUp } from '@/core/feature/lookUp';
import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PressRow } from '@/ui/list/PressRow';
import { Text } from '@/ui/text/Text';
import { innerRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import type { ChoiceOption } from './Chips';
import { RadioGroup } from './RadioGroup';

interface Props<V extends string> {
  choices: readonly ChoiceOption<V>[];
  onSelect: (value: V) => void;
}

const ICONS: Readonly<Record<string, IconName>> = {
  company: 'globe',
  team: 'grid',
  reporting_tree: 'grid',
  brand: 'box',
};

/** Who something is for, on tiles, two to a row. */
export function AudienceChoices<V extends string>({ choices, onSelect }: Props<V>) {
  return (
    <RadioGroup style={styles.group}>
      {choices.map(({ value, label, selected }) => (
        <PressRow
          key={value}
          accessibilityRole="radio"
          accessibilityLabel={label}
          selected={selected}
          dim={0.8}
          onPress={() => onSelect(value)}
          style={[styles.choice, selected ? styles.chosen : styles.rest]}
        >
          <View style={[styles.tile, { backgroundColor: selected ? surfaces.card : tone.stone.bg }]}>
            <LeaveIcon name={lookUp(ICONS, value) ?? 'person'} size={16} color={selected ? blueInk : stoneInk} />
          </View>
          <Text
            variant="label"
            weight="semibold"
            numberOfLines={2}
            style={{ flex: 1, color: selected ? blueInk : primary }}
          >
            {label}
          </Text>
        </PressRow>
      ))}
    </RadioGroup>
  );
}

const { tone, surfaces, brand, line } = tokens;
const { blueInk, stoneInk, primary } = tokens.textColors;
const styles = StyleSheet.create({
  group: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  choice: { flexBasis: '47%', flexGrow: 1, gap: 10, minHeight: 60, borderRadius: 16 },
  rest: { ...innerRing(1, line.hair2, { x: 12, y: 8 }), backgroundColor: surfaces.card },
  chosen: { ...innerRing(2, brand.trust, { x: 12, y: 8 }), backgroundColor: tone.trust.bg },
  tile: { width: 32, height: 32, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
});
