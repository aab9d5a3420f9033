/*
 * Draws the back button, the title and an optional chip, which stands beside the title or on a row
 * below. The choice needs real widths, so a hidden ruler lays out the title and both chip texts on
 * one line each, and the bar reports the room it has. Each width lands in one state object, from
 * which `chipLayout` picks place and text. Until all of them are known the chip is not drawn,
 * while the title shows from the first pass.
 */
import { useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import { RoundBack } from '@/ui/button/RoundBack';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { BAR_GAP, chipLayout, type HeaderChip, type Measures } from '../headerChip';

interface Props {
  title: string;
  chip?: HeaderChip | null;
  backLabel: string;
  onBack: () => void;
}

export function EnclaveHeader({ title, chip, backLabel, onBack }: Props) {
  // Starts empty and fills one width at a time, as the layout events come in.
  const [measures, setMeasures] = useState<Measures>({});
  // Room is rounded down and texts are rounded up, so a fit is never claimed by a fraction: 300.7
  // of room counts as 300, a title of 120.4 as 121. An unchanged width returns the same object,
  // which spares a render and keeps layout and state from chasing each other.
  const measure = (name: keyof Measures) => (event: LayoutChangeEvent) => {
    // the browser tells whole points: a title that lacks a fraction of one would break
    const width = Math.floor(event.nativeEvent.layout.width) + (name === 'avail' ? 0 : 1);
    // a covered screen measures nothing in the browser
    if (width > 1) setMeasures((known) => (known[name] === width ? known : { ...known, [name]: width }));
  };
  // With 300 of room, a title of 120 and chip texts of 200 and 150, the full text fails (120 + 12
  // + 200 = 332) and the short one fits (282, and 150 is below the chip's limit of about 220), so
  // the short one goes beside the title.
  const place = chip && chipLayout(chip, measures);
  return (
    <View style={styles.header}>
      <View style={styles.bar}>
        <RoundBack onPress={onBack} accessibilityLabel={backLabel} />
        <View style={styles.area} onLayout={measure('avail')}>
          <Text variant="barTitle" accessibilityRole="header" numberOfLines={2} style={styles.title}>
            {title}
          </Text>
          {place?.isInline && chip && <TitleChip chip={chip} text={place.text} />}
        </View>
      </View>
      {place && !place.isInline && chip && <TitleChip chip={chip} text={place.text} />}
      {chip && (
        <View {...hidden()} style={styles.clip}>
          <View style={styles.ruler}>
            <Text variant="barTitle" numberOfLines={1} onLayout={measure('title')}>
              {title}
            </Text>
            <TitleChip chip={chip} text={chip.text} onLayout={measure('full')} />
            {chip.short && <TitleChip chip={chip} text={chip.short} onLayout={measure('short')} />}
          </View>
        </View>
      )}
    </View>
  );
}

const INK = { stone: tokens.textColors.stoneInk, blue: tokens.textColors.blueInk };

interface ChipProps {
  chip: HeaderChip;
  text: string;
  onLayout?: (event: LayoutChangeEvent) => void;
}

/**
 * Used for the visible chip and for the ruler alike, so what is measured is what is drawn. A
 * screen reader gets the full text even where the short one shows.
 */
const TitleChip = ({ chip, text, onLayout }: ChipProps) => (
  <View accessible accessibilityLabel={chip.text} onLayout={onLayout} style={styles.chip}>
    <PulseIcon name={chip.icon} size={13} color={INK[chip.tone]} />
    <Text variant="caption" numberOfLines={2} style={{ flexShrink: 1, color: INK[chip.tone] }}>
      {text}
    </Text>
  </View>
);

/**
 * In the ruler, `flex-start` lets each text keep its own width. Stretched, they would all report
 * 4000.
 */
const styles = StyleSheet.create({
  header: { paddingHorizontal: 16, paddingTop: 4, paddingBottom: 6, gap: 4, alignItems: 'flex-start' },
  bar: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: BAR_GAP, minHeight: 52 },
  area: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: BAR_GAP },
  title: { flex: 1, color: tokens.textColors.primary },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    minHeight: 28,
    paddingHorizontal: 11,
    borderRadius: 14,
    backgroundColor: tokens.surfaces.card,
    boxShadow: tokens.flatShadow.hair,
  },
  // unclipped, the wide layer would let a browser scroll sideways
  clip: { position: 'absolute', inset: 0, overflow: 'hidden', opacity: 0, pointerEvents: 'none' },
  ruler: { position: 'absolute', top: 0, start: 0, width: 4000, alignItems: 'flex-start' },
});
