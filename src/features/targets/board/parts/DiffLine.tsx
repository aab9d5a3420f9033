import { StyleSheet, View } from 'react-native';

import { CardSlice } from '@/ui/list/CardSlice';
import { Hair } from '@/ui/read/cells/Hair';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { DiffRow } from '../model/deltas';

interface Props {
  row: DiffRow;
  first: boolean;
  last: boolean;
}

/** A figure before and after, as one row of a card. */
export const DiffLine = ({ row: { title, from, to }, first, last }: Props) => (
  <CardSlice first={first} last={last}>
    <Hair show={!first} />
    <View accessible style={styles.row}>
      <Text variant="body" numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      {from ? (
        <Text variant="label" style={styles.from}>
          {from}
        </Text>
      ) : null}
      <Text variant="body" weight="heavy" style={styles.to}>
        {to}
      </Text>
    </View>
  </CardSlice>
);

const { textColors } = tokens;
const figure = { fontVariant: ['tabular-nums' as const] };
const styles = StyleSheet.create({
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 8,
    paddingHorizontal: 14,
  },
  title: { flex: 1, color: textColors.primary },
  from: { ...figure, color: textColors.tertiary, textDecorationLine: 'line-through' },
  to: { ...figure, color: textColors.primary },
});
