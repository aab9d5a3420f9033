import { StyleSheet, View } from 'react-native';

import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

export interface DateChipData {
  readonly weekday: string;
  readonly day: number;
  /** Shown in the big size only. */
  readonly month?: string;
  /** For what was cancelled. */
  readonly stone?: boolean;
}

const SIZES = {
  row: { leaf: { width: 42, minHeight: 50, borderRadius: 12 }, weekday: 10.5, band: 3, day: 17, below: 0 },
  big: { leaf: { width: 72, minHeight: 84, borderRadius: 18 }, weekday: 12, band: 5, day: 28, below: 4 },
} as const;

/** A leaf of a calendar. The row that it stands in says the date. */
export function DateChip({ chip, size = 'row' }: { chip: DateChipData; size?: keyof typeof SIZES }) {
  const { leaf, weekday, band, day, below } = SIZES[size];
  return (
    <View {...hidden()} style={[styles.leaf, leaf]}>
      <View style={[styles.band, { paddingVertical: band, backgroundColor: chip.stone ? tone.stone.fg : brand.red }]}>
        <Text variant="micro" numberOfLines={1} style={{ fontSize: weekday, color: textColors.onFill }}>
          {chip.weekday}
        </Text>
      </View>
      <View style={[styles.day, { paddingVertical: below }]}>
        <Figure size={day} color={textColors.primary}>
          {chip.day}
        </Figure>
        {size === 'big' && (
          <Text variant="caption" numberOfLines={1} style={styles.month}>
            {chip.month}
          </Text>
        )}
      </View>
    </View>
  );
}

const { textColors, surfaces, flatShadow, tone, brand } = tokens;
const styles = StyleSheet.create({
  leaf: { overflow: 'hidden', backgroundColor: surfaces.card, boxShadow: flatShadow.hair },
  band: { alignItems: 'center' },
  day: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  month: { color: textColors.secondary },
});
