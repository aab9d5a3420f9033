import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { joined } from '@/core/format/joined';
import { Chevron } from '@/ui/list/Chevron';
import { PressRow } from '@/ui/list/PressRow';
import { Pill } from '@/ui/status/Pill';

import { layout } from '../../kit/layout';
import { Line } from '../../kit/Line';
import { taskPath } from '../../links';
import type { TaskRowVM } from '../model/listVM';

interface Props {
  row: TaskRowVM;
  first: boolean;
  onOpen: (path: string) => void;
}

/** Like unread mail, a row that waits for the employee is set in bold. */
export const TaskRow = memo(function TaskRow({ row, first, onOpen }: Props) {
  return (
    <PressRow
      accessibilityLabel={row.a11y}
      onPress={() => onOpen(taskPath(row.id))}
      style={[styles.row, !first && layout.hairline]}
    >
      <View style={[layout.grow, styles.words]}>
        <Line
          text={row.text}
          variant="body"
          weight={row.waiting ? 'bold' : 'regular'}
          ink="primary"
          numberOfLines={2}
        />
        <View style={layout.wrap}>
          <Pill pill={row.chip} />
          <Line text={joined(row.dates, row.meta)} style={styles.meta} />
        </View>
      </View>
      <Chevron />
    </PressRow>
  );
});

const styles = StyleSheet.create({
  row: { paddingVertical: 12, marginHorizontal: 16 },
  words: { gap: 6 },
  meta: { flexShrink: 1 },
});
