/*
 * Draws a large figure with a note beside it above a split bar, and takes no room when it has
 * neither a figure nor a split.
 */
import { StyleSheet, View } from 'react-native';

import { SplitBar, type SplitEntry } from '@/ui/chart/SplitBar';
import { PulseCard } from '@/ui/list/PulseCard';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  big: string | null;
  /**
   * Belongs to the figure, so without big it is dropped.
   */
  note: string | null;
  split: readonly SplitEntry[];
}

/** The pharmacies of an area, and how many of them still order. */
export function PharmacySplitCard({ big, note, split }: Props) {
  // Either one is enough: big null with two split entries gives a card with just the bar.
  if (!big && split.length === 0) return null;
  return (
    <PulseCard style={styles.card}>
      {big ? (
        <View style={styles.line}>
          <Figure size={32} color={tokens.textColors.primary}>
            {big}
          </Figure>
          {note ? (
            <Text variant="meta" style={styles.note}>
              {note}
            </Text>
          ) : null}
        </View>
      ) : null}
      <SplitBar split={split} />
    </PulseCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 16 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  note: { flexShrink: 1, color: tokens.textColors.secondary },
});
