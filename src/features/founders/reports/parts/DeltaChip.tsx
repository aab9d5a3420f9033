/*
 * Draws a change as a small coloured pill, with the words for what it is compared with beside it
 * if there are any. The tone of the delta picks the fill, and deltaColor picks the ink from the
 * whole delta.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { DeltaVM } from '../../copy/figures';
import { deltaColor } from '../../kit/tones';

/** A change, and what it compares with. */
export const DeltaChip = ({ delta, vs }: { delta: DeltaVM; vs?: string | null }) => (
  <View style={styles.line}>
    <View style={[styles.chip, { backgroundColor: FILL[delta.tone] }]}>
      <Text variant="caption" weight="bold" style={[styles.text, { color: deltaColor(delta) }]}>
        {delta.text}
      </Text>
    </View>
    {vs ? (
      <Text variant="caption" weight="regular" numberOfLines={1} style={styles.vs}>
        {vs}
      </Text>
    ) : null}
  </View>
);

const { surfaces, textColors } = tokens;
/**
 * Needs an entry for each tone a delta can have, or the pill would lose its background.
 */
const FILL = { up: surfaces.successFill, down: surfaces.dangerFill, flat: surfaces.neutralFill } as const;
/**
 * The pill keeps its width while the comparison may shrink to one cut line; when both do not fit,
 * the line wraps.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6, rowGap: 2 },
  chip: { flexShrink: 0, paddingHorizontal: 8, paddingVertical: 2, borderRadius: 99 },
  text: { fontSize: 11.5, fontVariant: ['tabular-nums'] },
  vs: { flexShrink: 1, fontSize: 11.5, color: textColors.secondary },
});
