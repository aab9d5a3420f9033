/*
 * Flattens a group of rows into items for a long list and draws them so that they look like one
 * card. slicesOf marks the first and last row, which drawSlice passes on to CardSlice.
 */
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { CardSlice } from '@/ui/list/CardSlice';

import { box } from './look';
import { MiniHead } from './Section';

/**
 * Head keys carry a prefix to keep them apart from row ids. Rows use their bare id, so a row may
 * stand in one group of a list only.
 */
export type Slice<Row> =
  | { readonly key: string; readonly type: 'head'; readonly text: string; readonly note: string }
  | { readonly key: string; readonly type: 'row'; readonly row: Row; readonly first: boolean; readonly last: boolean };

/** A heading and a card of rows, as items of a long list. */
export const slicesOf = <Row extends { readonly id: string }>(
  key: string,
  text: string,
  note: string,
  rows: readonly Row[],
): Slice<Row>[] => [
  { key: `head:${key}`, type: 'head', text, note },
  ...rows.map((row, at): Slice<Row> => ({
    key: row.id,
    type: 'row',
    row,
    first: at === 0,
    last: at === rows.length - 1,
  })),
];

/**
 * The rule belongs to the top of each row but the first, so three rows get two lines.
 */
export function drawSlice<Row>(item: Slice<Row>, drawRow: (row: Row) => ReactElement): ReactElement {
  if (item.type === 'head') return <MiniHead text={item.text} note={item.note} />;
  return (
    <CardSlice first={item.first} last={item.last}>
      <View style={[styles.row, !item.first && box.ruled]}>{drawRow(item.row)}</View>
    </CardSlice>
  );
}

const styles = StyleSheet.create({ row: { marginHorizontal: 14, paddingVertical: 10 } });
