/*
 * Dresses the shared chip in two skins and offers it alone, as a wrapping choice, and as a strip
 * that scrolls sideways. Both groups are controlled: the owner passes the chosen key as value, and
 * a press only reports its key through onChange.
 */
import type { ComponentProps } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Chip as BareChip, type ChipSkin } from '@/ui/form/Chip';
import { useChosenInView } from '@/ui/form/useChosenInView';
import { innerRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import type { CountedTab } from '../model/brand';
import { box } from './look';

const { textColors, surfaces, line, brand } = tokens;
const INSET = { x: 12, y: 4 };
/**
 * The radius is half the minimum height, which makes the ends fully round at 38 points; change the
 * two together.
 */
const pill = (fill: string, ring: string) => ({
  minHeight: 38,
  borderRadius: 19,
  backgroundColor: fill,
  ...innerRing(1, ring, INSET),
});

const CHIP: ChipSkin = {
  rest: { box: pill(surfaces.card, line.hair2), text: { color: textColors.primary } },
  chosen: { box: pill(surfaces.infoFill, brand.trust), text: { color: textColors.blueInk }, weight: 'bold' },
};
// narrow, so that all five views fit on a small phone
const tab = (fill: string) => [pill(fill, fill), { paddingHorizontal: 8 }];
/**
 * The ring has the colour of the fill, so these chips show no edge but are built like those of
 * CHIP.
 */
const TAB: ChipSkin = {
  variant: 'meta',
  rest: { box: tab(surfaces.neutralFill), text: { color: textColors.secondary }, weight: 'medium' },
  chosen: { box: tab(textColors.primary), text: { color: textColors.onFill }, weight: 'bold' },
};

/**
 * The props are spread last, so a caller may replace the button role, while the type keeps the
 * skin out of its hands.
 */
export const Chip = (props: Omit<ComponentProps<typeof BareChip>, 'skin'>) => (
  <BareChip accessibilityRole="button" skin={CHIP} {...props} />
);

interface Choices<Key extends string> {
  items: readonly CountedTab<Key>[];
  /**
   * Null leaves every item unselected.
   */
  value: Key | null;
  onChange: (key: Key) => void;
}

/** One of a few, in rows that wrap. */
export function ChipChoice<Key extends string>({ label, items, value, onChange }: Choices<Key> & { label: string }) {
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={box.wrap}>
      {items.map(({ key, label: text }) => (
        <BareChip key={key} skin={CHIP} label={text} selected={key === value} onPress={() => onChange(key)} />
      ))}
    </View>
  );
}

/** A strip above a list: the area's views, the brands, the stages. */
export function TabStrip<Key extends string>({
  items,
  value,
  onChange,
  filled = false,
}: Choices<Key> & { filled?: boolean }) {
  // The ref sits on the scroll view and onLayout on the chosen chip alone, so the hook hears of
  // that chip's place and not of its neighbours'. In the labels a count of 0 is still written,
  // since only undefined leaves it off.
  const { row, onLayout } = useChosenInView();
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.strip}
    >
      <View accessibilityRole="tablist" style={styles.tabs}>
        {items.map(({ key, label, count }) => (
          <BareChip
            key={key}
            accessibilityRole="tab"
            skin={filled ? TAB : CHIP}
            label={count === undefined ? label : `${label} ${count}`}
            selected={key === value}
            onLayout={key === value ? onLayout : undefined}
            onPress={() => onChange(key)}
          />
        ))}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  tabs: { flexDirection: 'row', gap: 4, paddingHorizontal: 16, paddingVertical: 4 },
});
