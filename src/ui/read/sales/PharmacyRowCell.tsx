/*
 * Draws one pharmacy as a list row: a status dot, the title with an optional meta line, an
 * optional value and a chevron. RowSlice gets the target and the handler, and passes the pressed
 * state back into the child function, which dims the row. The cell is memoised, so a parent's
 * render reaches it just when row, first, last or onPress has a new identity.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { textAlignVisualRight } from '@/core/format/direction';
import { STATUS_FILL, type PharmacyStatus } from '@/ui/chart/chartColors';
import { Chevron } from '@/ui/list/Chevron';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { RowSlice } from '../cells/RowSlice';

export interface PharmacyRow {
  readonly key: string;
  readonly title: string;
  readonly meta: string | null;
  /**
   * Null and an empty text both leave the place out.
   */
  readonly value: string | null;
  /**
   * Null gives the dot the tertiary text colour instead of one from STATUS_FILL.
   */
  readonly status: PharmacyStatus | null;
  readonly target: string;
  readonly a11y: string;
}

interface Props {
  row: PharmacyRow;
  first: boolean;
  last: boolean;
  /**
   * Takes the target as an argument, so a list can share one function among its rows; a new
   * function at each render would defeat the memo.
   */
  onPress: (target: string) => void;
}

/** One pharmacy of a list, with a dot for how it does. */
export const PharmacyRowCell = memo(function PharmacyRowCell({ row, first, last, onPress }: Props) {
  const { title, meta, value, status, target, a11y } = row;
  return (
    <RowSlice first={first} last={last} target={target} onOpen={onPress} label={a11y}>
      {(pressed) => (
        <View style={[styles.row, pressed && styles.pressed]}>
          <View style={styles.disc}>
            <View style={[styles.dot, { backgroundColor: status ? STATUS_FILL[status] : textColors.tertiary }]} />
          </View>
          <View style={styles.texts}>
            <Text variant="body" weight="semibold" numberOfLines={2} style={styles.title}>
              {title}
            </Text>
            {meta ? (
              <Text variant="meta" numberOfLines={2} style={styles.quiet}>
                {meta}
              </Text>
            ) : null}
          </View>
          {value ? (
            <Text variant="caption" weight="bold" numberOfLines={2} style={styles.value}>
              {value}
            </Text>
          ) : null}
          <Chevron />
        </View>
      )}
    </RowSlice>
  );
});

const { textColors, surfaces } = tokens;
/**
 * The dot's radius of 5 is half its side of 10, which makes it a circle. The value is at most 150
 * wide, so a long one wraps instead of squeezing the title; tabular digits keep numbers of equal
 * length equally wide from row to row.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 60,
    paddingVertical: 10,
    paddingHorizontal: 14,
  },
  pressed: { opacity: 0.7 },
  disc: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    backgroundColor: surfaces.sunken,
  },
  dot: { width: 10, height: 10, borderRadius: 5 },
  texts: { flex: 1, gap: 1 },
  title: { color: textColors.primary },
  quiet: { color: textColors.secondary },
  value: { maxWidth: 150, textAlign: textAlignVisualRight, color: textColors.primary, fontVariant: ['tabular-nums'] },
});
