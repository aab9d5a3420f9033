/*
 * Shows returned goods item by item with their pieces and value, closed by a total row. Heading,
 * items and total all use the same row component, which is what keeps their columns in line.
 */
import { Fragment, type PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { dmy } from '@/core/format/days';
import { sumOf } from '@/core/format/sumOf';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { Hair } from '@/ui/looks/collect/Hair';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ReturnsHistory } from '../data/requestReads';
import { Meta, TABULAR, Title } from '../kit/captions';
import { Across, Grow } from '../kit/layout';
import { useCollect } from '../kit/useCollect';

/**
 * The figures arrive as finished text, so the heading can pass words where items pass numbers.
 * Each row is laid out on its own, and the minimum widths of 56 and 92 align the columns; a longer
 * figure widens only its own row.
 */
function TableRow({ pieces, value, children }: PropsWithChildren<{ pieces: string; value: string }>) {
  return (
    <Across>
      <Grow>{children}</Grow>
      <View style={[styles.cell, { minWidth: 56 }]}>
        <Meta text={pieces} ink="primary" />
      </View>
      <View style={[styles.cell, { minWidth: 92 }]}>
        <Text variant="meta" weight="semibold" style={TABULAR}>
          {value}
        </Text>
      </View>
    </Across>
  );
}

/**
 * Expects one entry per item number, since that number is the key of the row.
 */
export function ByItemTable({ items }: { items: ReturnsHistory['by_item'] }) {
  const { t } = useCollect();
  // The highest value comes first, sorted in a copy because the list belongs to the caller. Items
  // of 3 pieces for 9,000 and 2 for 12,000 show the second one first and end with 5 and 21,000. An
  // item without a name shows its number instead.
  return (
    <CardRow>
      <TableRow pieces={t('collect.hist_pieces')} value={t('collect.hist_value')}>
        <Meta text={t('collect.hist_item')} />
      </TableRow>
      {items
        .toSorted((a, b) => b.value_iqd - a.value_iqd)
        .map(({ item_no, item, last_date, pieces, value_iqd }) => (
          <Fragment key={item_no}>
            <Hair />
            <TableRow pieces={fmt(pieces)} value={fmt(value_iqd)}>
              <Meta text={isolate(item ?? item_no)} ink="primary" lines={2} />
              <Meta text={last_date && `${t('collect.hist_last')}: ${isolate(dmy(last_date))}`} />
            </TableRow>
          </Fragment>
        ))}
      <View style={styles.rule} />
      <TableRow
        pieces={fmt(sumOf(items, ({ pieces }) => pieces))}
        value={fmt(sumOf(items, ({ value_iqd }) => value_iqd))}
      >
        <Title text={t('collect.pdf_total')} />
      </TableRow>
    </CardRow>
  );
}

/**
 * The rule above the total is a fixed 2 high, to set it apart from the hairlines between items.
 */
const styles = StyleSheet.create({
  cell: { alignItems: 'flex-end' },
  rule: { height: 2, backgroundColor: tokens.line.hair2 },
});
