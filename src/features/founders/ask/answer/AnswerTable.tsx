/*
 * Lays a table out as flex rows whose columns line up without a grid. The cells are turned into
 * texts first, the widths are estimated from those texts, and the head and the rows then share the
 * styles of `styleAt`. Holding a row down gives `onItem` the row as it came from the server, not
 * its texts.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { isolateText, stripIsolates } from '@/core/format/bidi';
import { Press } from '@/ui/button/Press';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { Card } from '../../kit/Card';
import { Quiet } from '../../kit/Quiet';
import { askText } from '../copy/askText';
import { cellCopy } from '../copy/figures';
import { totalName } from '../copy/views';
import type { AnswerColumn, BlockOf } from '../data/answer';
import { type AskRow, cellOf, labelIn } from '../wire';
import { type AnswerItemPress, ITEM_LONG_PRESS_MS } from './itemPress';

interface Props {
  block: BlockOf<'table'>;
  onItem?: (press: AnswerItemPress) => void;
}

/** A table of an answer. What does not fit beside its first column is scrolled to. */
export function AnswerTable({ block, onItem }: Props) {
  const { t, lang, r } = useBoardCopy();
  const { columns, rows, total_row: total } = block;
  // Gives one text per column, in the order of `columns`. The index `at` therefore means the same
  // column in `heads`, `widths` and `texts`.
  const textsOf = (row: AskRow) => columns.map(({ key, unit }) => r(cellCopy(cellOf(row, key), unit, lang)));
  const lines = rows.map((row) => ({ row, texts: textsOf(row), isTotal: false }));
  // The total becomes the last line, so its figures count for the widths as well. Its first cell
  // goes through `totalName`, and `isTotal` sets its look and is passed on when it is held down.
  if (total) {
    const [first, ...rest] = textsOf(total);
    lines.push({ row: total, texts: [totalName(first, lang), ...rest], isTotal: true });
  }
  const heads = columns.map(({ label }) => labelIn(label, lang));
  // A missing text counts as empty here, so it cannot widen its column.
  const widths = heads.map((head, at) =>
    widthFor(
      head,
      lines.map(({ texts }) => texts[at] ?? ''),
    ),
  );
  // Spare room is shared 1.6 to 1: with three columns and 36 points left over, the first gets 16
  // and the others 10 each. Nothing shrinks, so a table that is too wide overflows and scrolls
  // instead of squeezing its figures.
  const styleAt = (at: number) => [
    at === 0 ? styles.first : { flexGrow: 1, flexShrink: 0, flexBasis: widths[at] },
    isAtEnd(columns[at], at) && styles.atEnd,
  ];
  return (
    <Card style={styles.card}>
      <Text variant="label" style={styles.title}>
        {block.title ? isolateText(block.title) : t('founders.ask_table')}
      </Text>
      <ScrollView horizontal showsHorizontalScrollIndicator={columns.length > 3} contentContainerStyle={styles.content}>
        <View style={styles.table}>
          <View style={styles.head}>
            {columns.map(({ key }, at) => (
              <View key={key} style={styleAt(at)}>
                <Text variant="caption" numberOfLines={2} style={styles.headText}>
                  {heads[at]}
                </Text>
              </View>
            ))}
          </View>
          {lines.map(({ row, texts, isTotal }, line) => (
            <Press
              // the rows have no ids, and stay as they came
              // eslint-disable-next-line react/no-array-index-key
              key={line}
              accessibilityLabel={joinA11y(...texts)}
              accessibilityHint={onItem && askText('long_press_hint', lang)}
              delayLongPress={ITEM_LONG_PRESS_MS}
              dim={0.7}
              onLongPress={onItem && (() => onItem({ kind: 'row', block, row, total: isTotal }))}
              style={[styles.row, line % 2 === 1 && styles.odd, isTotal && styles.total]}
            >
              {columns.map(({ key }, at) => (
                <View key={key} style={styleAt(at)}>
                  <Text variant="caption" weight={isTotal ? 'bold' : 'regular'} numberOfLines={2} style={styles.cell}>
                    {texts[at]}
                  </Text>
                </View>
              ))}
            </Press>
          ))}
        </View>
      </ScrollView>
      {block.truncated && (
        <View style={styles.note}>
          <Quiet text={t('founders.ask_table_truncated')} />
        </View>
      )}
    </Card>
  );
}

/**
 * The widths are estimates from the number of signs, in points; nothing is measured on screen.
 */
const [MIN_WIDTH, MAX_WIDTH, PER_SIGN] = [48, 150, 7.2];

/** So wide that no figure breaks; words may. */
function widthFor(head: string, texts: readonly string[]): number {
  // Isolates are invisible but count in `length`, so they are taken out first. The head counts for
  // 9 signs at most, as it may break onto a second line. It also keeps `Math.max` from running
  // without arguments when there are no rows.
  const longest = Math.max(...texts.map((text) => stripIsolates(text).length), Math.min(head.length, 9));
  // Twelve signs give 86.4, rounded up to 87, plus 4 is 91. Three signs give 26 and are raised to
  // 48; a long text stops at 150 and breaks or is cut.
  return Math.min(MAX_WIDTH, Math.max(MIN_WIDTH, Math.ceil(longest * PER_SIGN) + 4));
}

/** Names stand at the start, figures at the end, unless the server wants it otherwise. */
const isAtEnd = (column: AnswerColumn | undefined, at: number): boolean =>
  column?.align ? column.align === 'end' : at > 0;

/**
 * In the `map` over the lines, `line` is the row's index and hides this one.
 */
const { textColors, surfaces, line } = tokens;
/**
 * Shared by the head and the rows: with another gap or padding in one of them, the heads would no
 * longer stand above their cells.
 */
const rowBase = { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 14 } as const;
/**
 * The card gives up its side padding so that stripes and borders reach its edges; title, rows and
 * note bring their own 14. `minWidth` with `flexGrow` makes a narrow table fill the card.
 */
const styles = StyleSheet.create({
  card: { paddingHorizontal: 0, paddingBottom: 0, overflow: 'hidden' },
  title: { marginBottom: 4, paddingHorizontal: 14, color: textColors.primary },
  content: { minWidth: '100%' },
  table: { flexGrow: 1 },
  head: { ...rowBase, minHeight: 34 },
  headText: { fontSize: 11, color: textColors.tertiary },
  row: { ...rowBase, minHeight: 40, borderTopWidth: 1, borderTopColor: line.hair, userSelect: 'none' },
  odd: { backgroundColor: surfaces.canvas },
  total: { borderTopWidth: 1.5, borderTopColor: textColors.primary, backgroundColor: surfaces.sunken },
  first: { flexGrow: 1.6, flexShrink: 0, flexBasis: 92 },
  atEnd: { alignItems: 'flex-end' },
  cell: { fontSize: 12, fontVariant: ['tabular-nums'], color: textColors.primary },
  note: { paddingHorizontal: 14, paddingVertical: 8, borderTopWidth: 1, borderTopColor: line.hair },
});
