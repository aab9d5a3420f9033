import { ScrollView, StyleSheet } from 'react-native';

import { pageInset } from '@/ui/dock/pageInset';
import { Chip, type ChipSkin } from '@/ui/form/Chip';
import { RAISED_CHOSEN } from '@/ui/form/Chips';
import { useChosenInView } from '@/ui/form/useChosenInView';
import { Text } from '@/ui/text/Text';
import { innerRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import type { InboxChip } from '../model/inboxVM';
import { CHIP, CHIP_COUNT_INK, chipA11y } from './rowTokens';

interface Props {
  chips: readonly InboxChip[];
  onSelect: (id: string) => void;
}

/** What a list is filtered by, with counts, on one line that scrolls to the edges of the screen. */
export function ChipRail({ chips, onSelect }: Props) {
  const { row, onLayout } = useChosenInView();
  return (
    <ScrollView
      ref={row}
      horizontal
      keyboardShouldPersistTaps="handled"
      accessibilityRole="radiogroup"
      showsHorizontalScrollIndicator={false}
      style={styles.rail}
      contentContainerStyle={styles.content}
    >
      {chips.map(({ id, label: text, count, selected }) => (
        <Chip
          key={id}
          {...chipA11y(text, count, selected)}
          label={text}
          selected={selected}
          skin={SKIN}
          onLayout={selected ? onLayout : undefined}
          onPress={() => onSelect(id)}
          after={
            <Text variant="caption" weight="bold" style={selected ? styles.chosenCount : styles.count}>
              {String(count)}
            </Text>
          }
        />
      ))}
    </ScrollView>
  );
}

const { textColors, surfaces, line } = tokens;
const inset = pageInset.paddingHorizontal;
const chip = { minHeight: CHIP.height, borderRadius: CHIP.radius } as const;
const styles = StyleSheet.create({
  rail: { flexGrow: 0, flexShrink: 0, marginHorizontal: -inset },
  // room for the shadow of the chosen chip, which a scroll view would cut
  content: { gap: 8, paddingHorizontal: inset, paddingTop: 4, paddingBottom: 8 },
  count: { fontSize: 12, color: CHIP_COUNT_INK },
  chosenCount: { fontSize: 12, color: textColors.onFill },
});
const SKIN: ChipSkin = {
  rest: {
    box: { ...chip, backgroundColor: surfaces.card, ...innerRing(1, line.hair, { x: CHIP.padX, y: 6 }) },
    text: { fontSize: 13.5, color: textColors.primary },
  },
  chosen: {
    box: { ...chip, ...RAISED_CHOSEN, paddingHorizontal: CHIP.padX, paddingVertical: 6 },
    text: { fontSize: 13.5, color: textColors.onFill },
  },
};
