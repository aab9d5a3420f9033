import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import { Tile } from '@/ui/list/Tile';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { InboxRow } from '../model/itemRow';
import { rowAffordance, TONE_TILE, UNREAD_DOT } from './rowTokens';
import { Time } from './Time';

interface Props {
  row: InboxRow;
  /** Without a target the tap only says that it was read. */
  onOpen: (target: string | null, id: string) => void;
}

/** One notification. */
export const InboxItemRow = memo(function InboxItemRow({ row, onOpen }: Props) {
  const target = rowAffordance(row.target).pressable ? row.target : null;
  const opens = Boolean(target) || row.unread;
  return (
    <PressRow
      accessibilityLabel={row.a11y}
      onPress={opens ? () => onOpen(target, row.id) : undefined}
      style={styles.row}
    >
      <Content row={row} />
    </PressRow>
  );
});

function Content({ row: { tone, tile, title, meta, time, unread } }: { row: InboxRow }) {
  return (
    <>
      <Tile tone={TONE_TILE[tone]} icon={tile} />
      <View style={styles.column}>
        <View style={styles.titleLine}>
          <Text variant="body" weight={unread ? 'bold' : 'semibold'} numberOfLines={2} style={styles.title}>
            {title}
          </Text>
          {time ? <Time text={time} /> : null}
          {unread && <View style={styles.dotRoom} />}
        </View>
        {meta ? (
          <Text variant="meta" numberOfLines={2} style={styles.meta}>
            {meta}
          </Text>
        ) : null}
      </View>
      {unread && <View {...hidden()} style={styles.dot} />}
    </>
  );
}

const { primary, secondary } = tokens.textColors;
const { size, fill } = UNREAD_DOT;
const styles = StyleSheet.create({
  row: {
    alignItems: 'flex-start',
    minHeight: 64,
    paddingVertical: 13,
    paddingHorizontal: 14,
  },
  column: { flex: 1, minWidth: 0, gap: 1 },
  titleLine: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  title: { flex: 1, color: primary },
  dotRoom: { width: 2 },
  meta: { color: secondary },
  dot: {
    position: 'absolute',
    top: 22,
    end: 8,
    width: size,
    height: size,
    borderRadius: size / 2,
    backgroundColor: fill,
  },
});
