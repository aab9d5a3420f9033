import { type ReactElement, type ReactNode, useCallback, useMemo } from 'react';
import type { RefreshControlProps } from 'react-native';
import { View } from 'react-native';

import { CardSlice } from '@/ui/list/CardSlice';
import { type ListItem, LongList } from '@/ui/list/LongList';

interface Props<Row extends ListItem> {
  /** The first rows of the card. */
  head: ReactNode;
  rows: readonly Row[];
  /** The same function for as long as it draws the same. */
  draw: (row: Row) => ReactNode;
  /** Below the card. */
  foot?: ReactElement | null;
  refreshControl?: ReactElement<RefreshControlProps>;
}

const HEAD: ListItem = { key: 'head', type: 'head' };

/** One card with any number of people, of whom only those around the view are mounted. */
export function CardList<Row extends ListItem>({ head, rows, draw, foot, refreshControl }: Props<Row>) {
  const data = useMemo(() => [HEAD as Row, ...rows], [rows]);
  const last = rows.length;
  const renderItem = useCallback(
    ({ item, index }: { item: Row; index: number }) => (
      <CardSlice first={index === 0} last={index === last}>
        <View
          style={{ paddingHorizontal: 16, paddingTop: index === 0 ? 16 : 0, paddingBottom: index === last ? 10 : 0 }}
        >
          {index === 0 ? head : draw(item)}
        </View>
      </CardSlice>
    ),
    [head, draw, last],
  );
  return <LongList data={data} renderItem={renderItem} ListFooterComponent={foot} refreshControl={refreshControl} />;
}
