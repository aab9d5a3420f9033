/*
 * Draws a chart as rows, each with a label, the values of all series in one line, and a bar per
 * series beneath. The bar lengths are worked out once for the whole block; labels, values and
 * percentages are then matched by their position.
 */
import { StyleSheet, View } from 'react-native';

import { isolateRuns } from '@/core/format/bidi';
import { barRowPcts } from '@/ui/chart/seriesGeometry';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { SEP } from '../../copy/copy';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { REPORT_COLORS } from '../../kit/palette';
import { cellCopy, seriesColor } from '../copy/figures';
import type { BlockOf } from '../data/answer';
import { AnswerBar } from './AnswerBar';

/** A chart on its side: a row for each label, filled from where reading starts. */
export function BarBlock({ block }: { block: BlockOf<'chart'> }) {
  const { lang, r } = useBoardCopy();
  const { labels, series, unit, highlight_index: hi } = block;
  // The series comes first, then the label: `pcts[1][0]` is the second series' bar in the first
  // row. Where a percentage is missing, the bar stays an empty track.
  const pcts = barRowPcts(series.map(({ values }) => values));
  // A lone series gets thicker bars, and its highlighted row is red: with `hi` at 2, the third.
  // With several series the colour tells them apart, so the highlight is left out.
  const isSingle = series.length === 1;
  return (
    <View style={styles.rows}>
      {labels.map((label, at) => (
        // two labels may read alike
        // eslint-disable-next-line react/no-array-index-key
        <View key={at} style={styles.row}>
          <View style={styles.line}>
            <Text variant="meta" numberOfLines={1} style={styles.label}>
              {isolateRuns(label, lang)}
            </Text>
            <Text variant="meta" weight="semibold" numberOfLines={1} style={styles.value}>
              {series.map(({ values }) => r(cellCopy(values[at] ?? null, unit, lang))).join(SEP)}
            </Text>
          </View>
          {series.map((each, index) => (
            <AnswerBar
              key={each.name}
              pct={pcts[index]?.[at] ?? 0}
              color={isSingle && at === hi ? REPORT_COLORS.red : seriesColor(each, index)}
              height={isSingle ? 6 : 4}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

const { textColors } = tokens;
/**
 * The label takes the room that is left and is cut when too long; the values do not shrink for it.
 */
const styles = StyleSheet.create({
  rows: { gap: 10, marginTop: 10 },
  row: { gap: 4 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  label: { flex: 1, color: textColors.primary },
  value: { flexShrink: 0, fontVariant: ['tabular-nums'], color: textColors.primary },
});
