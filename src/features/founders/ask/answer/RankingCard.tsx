/*
 * Lists a ranking block as rows with rank, name, figure, change and a bar. rankRows prepares the
 * rows for drawing, while the block keeps the raw items; the rank links the two when a row is held
 * down. Long lists start shortened, and a button under them switches between the preview and the
 * whole list.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { formatNumber } from '@/core/format/numbers';
import { Press } from '@/ui/button/Press';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { Card } from '../../kit/Card';
import { hairline } from '../../kit/FoundersList';
import { REPORT_COLORS } from '../../kit/palette';
import { askText } from '../copy/askText';
import { chartUnitCopy } from '../copy/figures';
import { type RankRow, rankRows } from '../copy/views';
import type { BlockOf } from '../data/answer';
import { AnswerBar } from './AnswerBar';
import { DeltaChip } from './DeltaChip';
import { type AnswerItemPress, ITEM_LONG_PRESS_MS } from './itemPress';

interface Props {
  block: BlockOf<'ranking'>;
  /**
   * Left out, the rows have neither a long press nor the spoken hint about it.
   */
  onItem?: (press: AnswerItemPress) => void;
}

/**
 * Also the limit for the button: eight rows show in full without one, nine show eight and the
 * button.
 */
const RANKING_PREVIEW_ROWS = 8;

export function RankingCard({ block, onItem }: Props) {
  const { lang, r } = useBoardCopy();
  const [isOpen, setOpen] = useState(false);
  // Prepared from the whole block even when the list is shortened, so that opening it changes
  // neither ranks nor bars.
  const rows = rankRows(block, lang);
  // Counts all rows, not the hidden ones: with 12 rows the button names 12, though 4 are out of
  // sight.
  const more = isOpen ? askText('show_less', lang) : askText('show_all', lang, { n: formatNumber(rows.length, lang) });

  // Ranks start at 1, so rank 1 reads index 0. This holds as long as rankRows numbers the rows in
  // the order of block.items; sorting them there would hand over the wrong item.
  function press(rank: number): void {
    const item = block.items[rank - 1];
    if (item) onItem?.({ kind: 'rank', block, item, rank });
  }
  return (
    <Card>
      {block.title ? (
        <View style={styles.head}>
          <Text variant="label" style={styles.title}>
            {isolateText(block.title)}
          </Text>
          <Text variant="micro" style={styles.quiet}>
            {r(chartUnitCopy(block.unit))}
          </Text>
        </View>
      ) : null}
      {(isOpen ? rows : rows.slice(0, RANKING_PREVIEW_ROWS)).map((row) => (
        <Ranked key={row.rank} row={row} onLongPress={onItem && (() => press(row.rank))} />
      ))}
      {rows.length > RANKING_PREVIEW_ROWS && (
        <Press accessibilityLabel={more} hitSlop={6} dim={0.7} onPress={() => setOpen(!isOpen)} style={styles.more}>
          <Text variant="caption" style={styles.moreLabel}>
            {more}
          </Text>
        </Press>
      )}
    </Card>
  );
}

/**
 * The whole row is one press target, so its spoken label joins rank, name, figure, change and the
 * line below. The change is passed as optional text, since a row may have none.
 */
function Ranked({ row, onLongPress }: { row: RankRow; onLongPress?: () => void }) {
  const { lang, r } = useBoardCopy();
  const { rank, label, sub, pct, negative, delta } = row;
  // The first row is set apart by weight and darker ink, and it has no hairline above it.
  const isFirst = rank === 1;
  const weight = isFirst ? 'semibold' : 'regular';
  const value = r(row.value);
  // A negative figure wins over the first place: rank 1 with a loss gets the bad colour, not the
  // ink of a leader.
  const color = negative ? REPORT_COLORS.bad : isFirst ? REPORT_COLORS.ink : REPORT_COLORS.ink3;
  return (
    <Press
      accessibilityLabel={joinA11y(`${rank}. ${label}`, value, delta?.text, sub)}
      accessibilityHint={onLongPress && askText('long_press_hint', lang)}
      delayLongPress={ITEM_LONG_PRESS_MS}
      dim={0.7}
      onLongPress={onLongPress}
      style={[styles.row, !isFirst && hairline]}
    >
      <View style={styles.line}>
        <Text variant="caption" style={[styles.rank, isFirst && styles.ink]}>
          {rank}
        </Text>
        <Text variant="meta" weight={weight} numberOfLines={2} style={styles.title}>
          {label}
        </Text>
        <Text variant="meta" weight="semibold" numberOfLines={1} style={styles.value}>
          {value}
        </Text>
        {delta && <DeltaChip {...delta} />}
      </View>
      <AnswerBar pct={pct} color={color} height={4} />
      {sub ? (
        <Text variant="micro" weight="regular" numberOfLines={1} style={styles.quiet}>
          {sub}
        </Text>
      ) : null}
    </Press>
  );
}

const { textColors } = tokens;
/**
 * In a row the name takes the free width and may wrap to two lines, while the value keeps its
 * size. The fixed width of the rank lets the names start at the same edge for 1 and for 10.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'baseline', gap: 8, marginBottom: 2 },
  title: { flex: 1, minWidth: 0, color: textColors.primary },
  ink: { color: textColors.primary },
  quiet: { color: textColors.tertiary },
  // a browser would select the words that are held
  row: { gap: 5, paddingVertical: 9, userSelect: 'none' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  rank: { width: 20, fontVariant: ['tabular-nums'], color: textColors.tertiary },
  value: { flexShrink: 0, fontVariant: ['tabular-nums'], color: textColors.primary },
  more: { alignSelf: 'flex-start', minHeight: 32, justifyContent: 'center' },
  moreLabel: { color: textColors.redInk },
});
