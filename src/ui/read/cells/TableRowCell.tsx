import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { fitSize } from '@/ui/chart/labelRoom';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Hair } from './Hair';
import { Pressed } from './Pressed';
import type { Target, ToneText } from './readItem';
import { SmallPill } from './SmallPill';

export interface TableRow {
  readonly key: string;
  /** The names of the columns. */
  readonly head?: boolean;
  readonly rank: string;
  readonly title: string;
  readonly value: string | null;
  readonly chip: ToneText | null;
  readonly target: Target;
}

interface Props {
  row: TableRow;
  first: boolean;
  onOpen: (target: string) => void;
}

/** A row of a table. Its columns are as wide in every row, so that they line up. */
export const TableRowCell = memo(function TableRowCell({ row, first, onOpen }: Props) {
  const label = joinA11y(row.rank, row.title, row.value, row.chip?.text);
  return (
    <>
      <Hair show={!first} />
      {row.head ? (
        <View accessible accessibilityRole="header" accessibilityLabel={label} style={styles.head}>
          <Columns row={row} />
        </View>
      ) : (
        <Pressed target={row.target} onOpen={onOpen} label={label}>
          {(pressed) => (
            <View style={[styles.row, pressed && styles.pressed]}>
              <Columns row={row} />
            </View>
          )}
        </Pressed>
      )}
    </>
  );
});

function Columns({ row: { head, rank, title, value, chip } }: { row: TableRow }) {
  const variant = head ? 'caption' : 'body';
  const ink = head ? styles.quiet : styles.ink;
  return (
    <>
      <Text variant="caption" weight="bold" numberOfLines={1} style={[styles.rank, styles.quiet]}>
        {rank}
      </Text>
      <Text variant={variant} weight={head ? 'bold' : 'semibold'} numberOfLines={2} style={[styles.title, ink]}>
        {title}
      </Text>
      <View style={styles.value}>
        <Text
          fixed={!head}
          variant={variant}
          weight={head ? 'bold' : 'heavy'}
          numberOfLines={1}
          style={[styles.figure, ink, !head && { fontSize: fitSize(value ?? '', VALUE, 15) }]}
        >
          {value ?? ''}
        </Text>
      </View>
      <View style={styles.chip}>
        {chip?.tone && (
          <View style={styles.pill}>
            <SmallPill {...chip} />
          </View>
        )}
        {chip && !chip.tone && (
          <Text variant="caption" weight="bold" style={styles.quiet}>
            {chip.text}
          </Text>
        )}
      </View>
    </>
  );
}

/** A longer number is written smaller: cut short it would be another number. */
const VALUE = 64;
const { textColors } = tokens;
const row = { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 14 } as const;
const styles = StyleSheet.create({
  head: { ...row, paddingVertical: 8 },
  row: { ...row, minHeight: 48, paddingVertical: 10 },
  pressed: { opacity: 0.7 },
  rank: { width: 22 },
  title: { flex: 1 },
  value: { width: VALUE, alignItems: 'flex-end' },
  figure: { fontVariant: ['tabular-nums'] },
  chip: { width: 58, alignItems: 'flex-end' },
  // a long one reaches into the gap before its column
  pill: { marginStart: -8 },
  ink: { color: textColors.primary },
  quiet: { color: textColors.tertiary },
});
