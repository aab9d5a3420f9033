/*
 * Draws one visit as a list row: a tile, a title of up to two lines, an optional meta line, pills
 * and the row's end. RowSlice wraps it, gets the spoken label and the handler, and tells the
 * content whether it is pressed. A flag takes over the tile, replacing both its colour and its
 * icon.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { Tile } from '@/ui/list/Tile';
import type { PillRecord } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import type { TileTone } from '@/ui/theme/tones';

import { Pills } from '../cells/Pills';
import { RowEnd } from '../cells/RowEnd';
import { RowSlice } from '../cells/RowSlice';

export interface VisitRow {
  readonly title: string;
  readonly meta: string | null;
  /**
   * Seen only while flag is null; a flagged visit shows the alert icon instead.
   */
  readonly icon: IconName;
  /** Something about the visit needs a look. */
  readonly flag: TileTone | null;
  readonly pills: readonly PillRecord[];
  /**
   * Goes to RowSlice and RowEnd alike, so that the row and its end are drawn for the same target.
   */
  readonly target: string | null;
  readonly a11y: string;
}

interface Props {
  vm: VisitRow;
  first: boolean;
  last: boolean;
  /**
   * Should be the same function from render to render, or memo cannot spare the row a redraw.
   */
  onOpen: (target: string) => void;
}

/** One visit of a day or a period. */
export const VisitCell = memo(function VisitCell({ vm, first, last, onOpen }: Props) {
  const { title, meta, icon, flag, pills, target, a11y } = vm;
  return (
    <RowSlice first={first} last={last} target={target} onOpen={onOpen} label={a11y}>
      {(pressed) => (
        <View style={[styles.row, pressed && styles.pressed]}>
          <Tile tone={flag ?? 'blue'} icon={flag ? 'alert' : icon} />
          <View style={styles.texts}>
            <Text variant="label" weight="semibold" numberOfLines={2} style={styles.title}>
              {title}
            </Text>
            {meta ? (
              <Text variant="caption" numberOfLines={1} style={styles.meta}>
                {meta}
              </Text>
            ) : null}
            <Pills pills={pills} />
          </View>
          <RowEnd target={target} />
        </View>
      )}
    </RowSlice>
  );
});

const { textColors } = tokens;
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    paddingVertical: 12,
    paddingHorizontal: 14,
  },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: 4 },
  title: { color: textColors.primary },
  meta: { color: textColors.secondary },
});
