/*
 * Draws one row of a ranked list: an optional rank disc, a title with its value, a second line,
 * and a bar. The rows together look like one card, as each draws a slice of it and is told whether
 * it is the first or the last. The texts arrive ready in the row; only colours and the choice
 * between alternatives are settled here.
 */
import { StyleSheet, View } from 'react-native';

import { CHANGE_INK, METER_FILL, PAIR } from '@/ui/chart/chartColors';
import { TargetBar } from '@/ui/chart/TargetBar';
import { Track } from '@/ui/chart/Track';
import { CardSlice } from '@/ui/list/CardSlice';
import { PressRow } from '@/ui/list/PressRow';
import { Disc } from '@/ui/read/cells/Disc';
import { Hair } from '@/ui/read/cells/Hair';
import { rankDisc } from '@/ui/read/cells/RankCell';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ShareRow } from './shareRow';

interface Props {
  row: ShareRow;
  /**
   * The first row has no hairline above it.
   */
  first: boolean;
  last: boolean;
  /**
   * Null for rows that lead nowhere; PressRow then gets no handler.
   */
  onPress: ((row: ShareRow) => void) | null;
}

export function ShareRowCell({ row, first, last, onPress }: Props) {
  // A target bar wins over the plain track, which is drawn only when `fill` is not null, so a fill
  // of 0 still shows an empty track. Without a pace the track takes the colour of the present
  // period.
  const { rank, title, meta, value, unit, fill, pace, bar } = row;
  // The end of the second line is metaEnd's text if there is one, otherwise the share. Without a
  // tone it stays in the quiet colour.
  const [end, tone] = [row.metaEnd?.text ?? row.share, row.metaEnd?.tone];
  // A row without a rank gets no disc, and its texts begin at the edge.
  const disc = rank === null ? null : rankDisc(rank);
  return (
    <CardSlice first={first} last={last}>
      <Hair show={!first} />
      <PressRow
        accessibilityLabel={joinA11y(title, value && `${value} ${unit ?? ''}`.trim(), meta, end)}
        onPress={onPress ? () => onPress(row) : undefined}
        style={styles.row}
      >
        {disc && (
          <Disc
            text={rank ?? ''}
            size={26}
            fill={disc.fill}
            ink={disc.ink === 'amber' ? textColors.warningInk : textColors.secondary}
          />
        )}
        <View style={styles.texts}>
          <View style={styles.line}>
            <Text variant="label" weight="semibold" numberOfLines={2} style={styles.title}>
              {title}
            </Text>
            <Figure size={15} color={textColors.primary}>
              {value}
            </Figure>
            <Text variant="micro" weight="semibold" style={styles.quiet}>
              {value && unit}
            </Text>
          </View>
          {meta || end ? (
            <View style={styles.line}>
              <Text variant="caption" style={styles.meta}>
                {meta}
              </Text>
              <Text variant="caption" weight="semibold" style={tone ? { color: CHANGE_INK[tone] } : styles.quiet}>
                {end}
              </Text>
            </View>
          ) : null}
          {bar && <TargetBar bar={bar} marginTop={4} />}
          {!bar && fill !== null && (
            <View style={styles.bar}>
              <Track height={6} fill={fill} color={pace ? METER_FILL[pace] : PAIR.now} />
            </View>
          )}
        </View>
      </PressRow>
    </CardSlice>
  );
}

const { textColors } = tokens;
/**
 * The title and the meta text take the spare width, which pushes the value and the end text to the
 * far side.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 56,
    paddingVertical: 11,
    paddingHorizontal: 14,
  },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  title: { flex: 1, color: textColors.primary },
  meta: { flex: 1, color: textColors.secondary },
  quiet: { color: textColors.secondary },
  bar: { marginTop: 4 },
});
