/*
 * Draws one product of the stock tab as a card: a pressable head with name and total, then a row
 * for each batch. The press is handed to the caller, which opens the product's peek, while the
 * batches themselves cannot be pressed. Both kinds of row join their texts into one spoken label.
 */
import { StyleSheet, View } from 'react-native';

import { Hatch } from '@/ui/chart/Hatch';
import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { RowEnd } from '@/ui/read/cells/RowEnd';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { BatchRow } from '../../batchVM';
import { SubLine } from '../../bi/SubLine';
import type { StockView } from '../model/stockVM';
import { BandChip } from './BandChip';

/**
 * The batch keys come from batchVM and have to be unique within the product, or React would mix up
 * the rows.
 */
export const StockProductCard = ({ p, onPress }: { p: StockView['products'][number]; onPress: () => void }) => (
  <PulseCard style={styles.card}>
    <PressRow accessibilityLabel={joinA11y(p.title, p.total)} onPress={onPress} style={styles.head}>
      <Text variant="label" weight="bold" numberOfLines={2} style={styles.title}>
        {p.title}
      </Text>
      <SubLine text={p.total} />
      <RowEnd target={p.peek.openTarget} />
    </PressRow>
    {p.batches.map((row) => (
      <Batch key={row.key} row={row} />
    ))}
  </PulseCard>
);

/**
 * Kept outside the component, so that the hatch gets the same array on each render.
 */
const HELD = ['#6B4E96', '#FFFFFF'] as const;

/**
 * The row is one stop for a screen reader, so its label has to name everything it shows, the
 * chip's text included. A batch under analysis also gets a hatch, which comes first in the tree
 * and so lies behind the text. Its low opacity keeps the figures readable.
 */
const Batch = ({ row: { batch, where, qty, chip } }: { row: BatchRow }) => (
  <View accessible accessibilityLabel={joinA11y(batch, where, qty, chip?.text)} style={styles.batch}>
    {chip?.band === 'analysis' && (
      <View style={styles.hatch}>
        <Hatch colors={HELD} radius={10} />
      </View>
    )}
    <View style={styles.line}>
      <Figure size={13} weight="semibold" color={textColors.primary}>
        {batch}
      </Figure>
      <Text variant="caption" numberOfLines={1} style={styles.where}>
        {where}
      </Text>
      <Figure size={14} color={textColors.primary}>
        {qty}
      </Figure>
    </View>
    {chip && <BandChip {...chip} />}
  </View>
);

/**
 * These have to be set before the styles, which read them at once. The components above may use
 * them too, since their bodies run only when they render, after the module has loaded.
 */
const { textColors, line } = tokens;
const styles = StyleSheet.create({
  card: { paddingHorizontal: 10, paddingVertical: 4 },
  head: { gap: 8, minHeight: 48, paddingHorizontal: 6 },
  title: { flex: 1, color: textColors.primary },
  batch: { gap: 6, paddingVertical: 10, paddingHorizontal: 6, borderTopWidth: 1, borderTopColor: line.hair },
  hatch: { ...StyleSheet.absoluteFill, opacity: 0.12 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  where: { flex: 1, color: textColors.secondary },
});
