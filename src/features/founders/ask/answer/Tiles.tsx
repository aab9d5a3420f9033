/*
 * Lays the main figures of an answer out as tiles of equal width in one box, with lines between
 * neighbours. The number of tiles sets the columns, and from the columns follow each tile's width
 * and borders. Label, value and change come from the shared figure helpers, and each tile is read
 * out as one element.
 */
import { StyleSheet, View } from 'react-native';

import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { tileDelta, tileLabelCopy, valueCopy } from '../copy/figures';
import type { AnswerTile } from '../data/answer';
import { DeltaChip } from './DeltaChip';

/** The figures of an answer, side by side; four stand in two rows. */
export function Tiles({ tiles, sunken }: { tiles: readonly AnswerTile[]; sunken: boolean }) {
  const { lang, r } = useBoardCopy();
  // Three tiles take a third each, four take half each and wrap into a second row. With no tiles
  // the columns are 0, but then no tile is there to divide by it.
  const columns = tiles.length === 4 ? 2 : tiles.length;
  return (
    <View style={[styles.box, sunken && styles.sunken]}>
      {tiles.map((tile, at) => {
        // The same strings are drawn and read out. The index serves as key because tiles have no
        // id, and two may carry the same label.
        const [label, value] = [r(tileLabelCopy(tile, lang)), r(valueCopy(tile.value, tile.unit, lang))];
        // Null when the tile has no finite change; then the chip and its part of the spoken label
        // are left out.
        const delta = tileDelta(tile, lang);
        return (
          <View
            // eslint-disable-next-line react/no-array-index-key
            key={at}
            accessible
            accessibilityLabel={joinA11y(label, value, delta?.text)}
            style={[
              styles.tile,
              { width: `${100 / columns}%` },
              at % columns > 0 && styles.next,
              at >= columns && styles.below,
            ]}
          >
            <Text variant="micro" weight="regular" numberOfLines={2} style={styles.label}>
              {label}
            </Text>
            <Text
              variant="heading"
              numberOfLines={1}
              adjustsFontSizeToFit
              minimumFontScale={0.7}
              style={[styles.value, tiles.length === 1 && styles.alone]}
            >
              {value}
            </Text>
            {delta && <DeltaChip {...delta} />}
          </View>
        );
      })}
    </View>
  );
}

const { textColors, surfaces, line } = tokens;
/**
 * Clipping to the box keeps the tiles' lines inside its round corners. Of four tiles, the second
 * and fourth get a line at their start, the third and fourth one above.
 */
const styles = StyleSheet.create({
  box: { flexDirection: 'row', flexWrap: 'wrap', overflow: 'hidden', borderRadius: 16, backgroundColor: surfaces.card },
  sunken: { backgroundColor: surfaces.sunken },
  tile: { gap: 3, paddingVertical: 12, paddingHorizontal: 12, borderColor: line.hair },
  next: { borderStartWidth: 1 },
  below: { borderTopWidth: 1 },
  label: { color: textColors.tertiary },
  value: { fontSize: 18, lineHeight: 24, fontVariant: ['tabular-nums'], color: textColors.primary },
  alone: { fontSize: 24, lineHeight: 30 },
});
