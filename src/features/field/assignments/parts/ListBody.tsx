import { type ReactElement, useCallback } from 'react';
import { StyleSheet } from 'react-native';

import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { StateCell } from '../../reading/StateCell';
import type { StateItem } from '../../reading/stateItem';
import type { AssignmentItem } from '../model/items';

export type DrawnRow = Exclude<AssignmentItem, StateItem | { type: 'note' | 'title' }>;

interface Props {
  items: readonly AssignmentItem[];
  /** The same function for as long as it draws the same. */
  drawRow: (item: DrawnRow) => ReactElement | null;
  /** Of the state that stands in place of rows. */
  onRetry: () => void;
  onEndReached?: () => void;
}

/** The rows of any assignment screen. */
export function ListBody({ items, drawRow, onRetry, onEndReached }: Props) {
  const draw = useCallback(
    ({ item }: { item: AssignmentItem }) => {
      switch (item.type) {
        case 'title':
          return <SectionTitle title={item.text} />;
        case 'note':
          return (
            <Text variant="caption" style={styles.note}>
              {item.text}
            </Text>
          );
        case 'skeleton':
        case 'error':
        case 'empty':
          return <StateCell item={item} onRetry={onRetry} />;
        default:
          return drawRow(item);
      }
    },
    [drawRow, onRetry],
  );
  return <LongList data={items} renderItem={draw} onEndReached={onEndReached} refreshControl={<PullToRefresh />} />;
}

const styles = StyleSheet.create({ note: { paddingBottom: 8, color: tokens.textColors.secondary } });
