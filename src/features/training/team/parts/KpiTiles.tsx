/*
 * Draws the key figures in a single row, one card for each tile. The width of a cell is measured
 * first, so that the size of each figure can be fitted to the room inside its card; label and
 * figure are read out as one.
 */
import { StyleSheet, View } from 'react-native';

import { fitSize } from '@/ui/chart/labelRoom';
import { Rows } from '@/ui/chart/Rows';
import { useCellWidth } from '@/ui/chart/useWidth';
import { PulseCard } from '@/ui/list/PulseCard';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { tokens } from '@/ui/theme/tokens';

import type { KpiTile } from '../model/teamItem';
import { Meta } from './pieces';

/** Up to three figures side by side. */
export function KpiTiles({ tiles }: { tiles: readonly KpiTile[] }) {
  // The gap has to be the one given to Rows, or the measured width is wrong. Padding goes off on
  // both sides: a cell of 110 leaves 90.
  const room = useCellWidth(tiles.length, GAP) - 2 * PADDING;
  return (
    <Rows items={tiles} cols={tiles.length} gap={GAP}>
      {({ label, figure, red }) => (
        <PulseCard style={styles.tile}>
          <View accessible accessibilityLabel={joinA11y(label, figure)} style={styles.texts}>
            <Meta text={label} lines={1} />
            <Figure
              size={Math.max(LARGEST * 0.7, fitSize(figure, room, LARGEST))}
              numberOfLines={1}
              color={red ? tokens.textColors.redInk : tokens.textColors.primary}
            >
              {figure}
            </Figure>
          </View>
        </PulseCard>
      )}
    </Rows>
  );
}

/**
 * A figure shrinks to 0.7 of this at the least, which is 14.7; beyond that the limit of one line
 * cuts it.
 */
const LARGEST = 21;
const GAP = 8;
/**
 * Used by the style and by the sum for the room, so the two stay in step.
 */
const PADDING = 10;
const styles = StyleSheet.create({
  tile: { flexGrow: 1, paddingVertical: 12, paddingHorizontal: PADDING, borderRadius: 18 },
  texts: { flexGrow: 1, justifyContent: 'space-between', gap: 2 },
});
