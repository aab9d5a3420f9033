import { useRef } from 'react';
import { type LayoutChangeEvent, Pressable, ScrollView, StyleSheet } from 'react-native';

import { gradient } from '@/platform/gradient';
import { pageInset } from '@/ui/dock/pageInset';
import { Text } from '@/ui/text/Text';
import { innerRing } from '@/ui/theme/innerRing';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { InboxChip } from '../model/inboxVM';
import { CHIP, CHIP_COUNT_INK, chipA11y } from './rowTokens';

interface Props {
  chips: readonly InboxChip[];
  onSelect: (id: string) => void;
  label?: string;
}

/** A link may open the list on a chip that lies beyond the edge. */
function bringIntoView(rail: ScrollView | null, { nativeEvent }: LayoutChangeEvent): void {
  const { target } = nativeEvent as { target?: Pick<Element, 'scrollIntoView'> | number };
  // in a browser offsets run the other way in Arabic, but there the chip itself can ask to be seen
  if (typeof target === 'object') target.scrollIntoView({ block: 'nearest', inline: 'center' });
  else rail?.scrollTo({ x: nativeEvent.layout.x - ROOM, animated: false });
}

/** What a list is filtered by, with counts, on one line that scrolls to the edges of the screen. */
export function ChipRail({ chips, onSelect, label }: Props) {
  const rail = useRef<ScrollView>(null);
  return (
    <ScrollView
      ref={rail}
      horizontal
      accessibilityRole="radiogroup"
      accessibilityLabel={label}
      showsHorizontalScrollIndicator={false}
      style={styles.rail}
      contentContainerStyle={styles.content}
    >
      {chips.map(({ id, label: text, count, selected }) => (
        <Pressable
          key={id}
          {...chipA11y(text, count, selected)}
          hitSlop={4}
          onLayout={selected ? (event) => bringIntoView(rail.current, event) : undefined}
          onPress={() => onSelect(id)}
          style={selected ? chosenChip : restingChip}
        >
          <Text variant="label" style={selected ? styles.chosenLabel : styles.label}>
            {text}
          </Text>
          <Text variant="caption" weight="bold" style={selected ? styles.chosenCount : styles.count}>
            {String(count)}
          </Text>
        </Pressable>
      ))}
    </ScrollView>
  );
}

const { textColors, surfaces, line } = tokens;
const inset = pageInset.paddingHorizontal;
/** Of the chip before it, so that one sees that there are others. */
const ROOM = 60;
const chip = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 6,
  minHeight: CHIP.height,
  borderRadius: CHIP.radius,
} as const;
const styles = StyleSheet.create({
  rail: { flexGrow: 0, flexShrink: 0, marginHorizontal: -inset },
  // room for the shadow of the chosen chip, which a scroll view would cut
  content: { gap: 8, paddingHorizontal: inset, paddingTop: 4, paddingBottom: 8 },
  chip: { ...chip, backgroundColor: surfaces.card, ...innerRing(1, line.hair, { x: CHIP.padX, y: 6 }) },
  chosen: {
    ...chip,
    paddingHorizontal: CHIP.padX,
    paddingVertical: 6,
    backgroundColor: surfaces.trust,
    ...gradient('linear-gradient(180deg, #1F6E8C, #17566E)'),
    boxShadow: '0 6px 12px -6px rgba(23,86,110,0.6)',
  },
  label: { fontSize: 13.5, color: textColors.primary },
  chosenLabel: { fontSize: 13.5, color: textColors.onFill },
  count: { fontSize: 12, color: CHIP_COUNT_INK },
  chosenCount: { fontSize: 12, color: textColors.onFill },
});
const restingChip = pressDim(0.8, styles.chip);
const chosenChip = pressDim(0.8, styles.chosen);
