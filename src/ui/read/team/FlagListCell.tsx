/*
 * Draws one list row for a visit that needs attention: a tile, the title, the reason in a sunken
 * box, a note and a pill. RowSlice wraps the row and hands back whether it is pressed, which dims
 * the content. The pill steers the tile as well: its presence picks the icon and its tone picks
 * the colour.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Tile } from '@/ui/list/Tile';
import { Pill, type PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { RowSlice } from '../cells/RowSlice';

interface Props {
  title: string;
  /** Why the visit stands here. */
  reason: string;
  /** Null once nothing is left to do. */
  pill: PillRecord | null;
  note: string | null;
  target: string | null;
  first: boolean;
  last: boolean;
  /**
   * Keep this function stable between renders: memo compares props shallowly, and a new function
   * would redraw the row.
   */
  onOpen: (target: string) => void;
}

/** A visit that somebody has to look at. */
export const FlagListCell = memo(function FlagListCell(props: Props) {
  // What is left in row is target, first, last and onOpen, which go to RowSlice as they are. A
  // prop added to Props lands there too unless it is taken out here.
  const { title, reason, pill, note, ...row } = props;
  return (
    <RowSlice {...row} label={joinA11y(title, reason, pill?.label, note)}>
      {(pressed) => (
        <View style={[styles.row, pressed && styles.pressed]}>
          <Tile tone={toneOf(pill)} icon={pill ? 'alert' : 'check'} />
          <View style={styles.texts}>
            <Text variant="label" weight="semibold" numberOfLines={2} style={styles.title}>
              {title}
            </Text>
            {reason ? (
              <View style={styles.reason}>
                <Text variant="caption" style={styles.title}>
                  {reason}
                </Text>
              </View>
            ) : null}
            {note ? (
              <Text variant="caption" style={styles.note}>
                {note}
              </Text>
            ) : null}
          </View>
          {pill && <Pill pill={pill} />}
        </View>
      )}
    </RowSlice>
  );
});

/**
 * No pill gives green, matching the check icon; a red pill gives red, and a pill of any other tone
 * gives amber.
 */
function toneOf(pill: PillRecord | null) {
  if (!pill) return 'green';
  return pill.tone === 'red' ? 'red' : 'amber';
}

const { textColors, surfaces } = tokens;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12, paddingVertical: 13, paddingHorizontal: 14 },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: 5 },
  title: { color: textColors.primary },
  reason: { paddingVertical: 7, paddingHorizontal: 10, borderRadius: 10, backgroundColor: surfaces.sunken },
  note: { color: textColors.secondary },
});
