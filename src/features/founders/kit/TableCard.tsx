/*
 * Draws a small table on a card: a line of titles, then one line per row with a hairline. There is
 * no shared column grid: head and rows line up because both take their widths from `columnAt` by
 * position. The cells of a row therefore have to come in the order of `head`, and in the same
 * number.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Card } from './Card';
import { hairline } from './FoundersList';
import { Pill } from './Pill';
import { type FilledTone, inkOf, type Tone } from './tones';

export interface TableCell {
  readonly text: string;
  readonly bold?: boolean;
  /**
   * Without one the text has the primary ink, not the secondary that `inkOf` would give.
   */
  readonly tone?: Tone;
  /** Draws the text as a pill of this tone. */
  readonly pill?: FilledTone | null;
}

export interface TableRow {
  readonly key: string;
  readonly cells: readonly TableCell[];
}

interface Props {
  /**
   * The titles are React keys too, so no two may be the same.
   */
  head: readonly string[];
  rows: readonly TableRow[];
}

export const TableCard = ({ head, rows }: Props) => (
  <Card>
    <View style={styles.line}>
      {head.map((title, at) => (
        <View key={title} style={columnAt(at)}>
          <Text variant="caption" numberOfLines={1} narrow style={styles.head}>
            {title}
          </Text>
        </View>
      ))}
    </View>
    {rows.map(({ key, cells }) => (
      <View key={key} style={[styles.line, styles.row]}>
        {cells.map((cell, at) => (
          // a cell is known by its column
          // eslint-disable-next-line react/no-array-index-key
          <View key={at} style={columnAt(at)}>
            <Cell {...cell} />
          </View>
        ))}
      </View>
    ))}
  </Card>
);

function Cell({ text, bold = false, tone, pill }: TableCell) {
  // A pill goes first: `bold` and `tone` have no effect on such a cell.
  if (pill) return <Pill alone label={text} tone={pill} />;
  const color = tone ? inkOf(tone) : tokens.textColors.primary;
  return (
    <Text variant="caption" weight={bold ? 'bold' : 'regular'} numberOfLines={2} style={[styles.cell, { color }]}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingBottom: 6 },
  row: { ...hairline, paddingVertical: 8 },
  first: { flex: 1.8, minWidth: 0 },
  other: { flex: 1, minWidth: 0, alignItems: 'flex-end' },
  head: { fontSize: 11, color: tokens.textColors.tertiary },
  cell: { fontSize: 12, fontVariant: ['tabular-nums'] },
});
/**
 * The first column is wider and the others are aligned to the end. With three columns the shares
 * are 1.8, 1 and 1, so the first gets 1.8 / 3.8, about 47% of the width left after the gaps.
 */
const columnAt = (at: number) => (at === 0 ? styles.first : styles.other);
