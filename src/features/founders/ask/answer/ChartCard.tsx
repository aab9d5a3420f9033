/*
 * Draws one chart block of an answer as a card: a heading with title and unit, the drawing, and a
 * legend once there is more than one series. Bars go straight to BarBlock, while the other kinds
 * pass through Plot, which looks up the drawing and its height and takes the width from ChartBox.
 * To a screen reader the content is a single image, whose label is the heading followed by the
 * figures in words.
 */
import { StyleSheet, View } from 'react-native';

import { isolateRuns, isolateText } from '@/core/format/bidi';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { ChartBox } from '../../charts/ChartBox';
import { Legend } from '../../charts/Legend';
import { SEP } from '../../copy/copy';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { Card } from '../../kit/Card';
import { axisText, chartUnitCopy, seriesColor } from '../copy/figures';
import type { BlockOf } from '../data/answer';
import { BarBlock } from './BarBlock';
import { ColumnDrawing } from './ColumnDrawing';
import { LineDrawing } from './LineDrawing';

type Chart = BlockOf<'chart'>;

/**
 * Without 'bar', which ChartCard branches off first. A further kind in the block's type would fail
 * the type check at Plot until it has an entry here.
 */
const PLOTS = { line: [LineDrawing, 150], column: [ColumnDrawing, 140] } as const;

function Plot({ kind, block }: { kind: keyof typeof PLOTS; block: Chart }) {
  const [Drawing, height] = PLOTS[kind];
  return (
    <View style={{ marginTop: 8 }}>
      <ChartBox height={height}>{(width) => <Drawing block={block} w={width} h={height} />}</ChartBox>
    </View>
  );
}

export function ChartCard({ block }: { block: Chart }) {
  const { t, lang, r } = useBoardCopy();
  const { kind, series } = block;
  // Either can be empty: chartUnitCopy has no word for counts, percentages or a missing unit. With
  // both empty the heading row is left out, and the spoken label falls back to the general word
  // for a chart.
  const [title, unit] = [block.title ? isolateText(block.title) : '', r(chartUnitCopy(block.unit))];
  const head = [title, unit].filter(Boolean).join(SEP) || t('founders.ask_chart');
  return (
    <Card>
      <View accessible accessibilityRole="image" accessibilityLabel={`${head}: ${spoken(block)}`}>
        {title || unit ? (
          <View style={styles.head}>
            <Text variant="label" style={styles.title}>
              {title}
            </Text>
            <Text variant="micro" weight="regular" style={styles.unit}>
              {unit}
            </Text>
          </View>
        ) : null}
        {kind === 'bar' ? <BarBlock block={block} /> : <Plot kind={kind} block={block} />}
        {series.length > 1 && (
          <View style={styles.legend}>
            <Legend
              items={series.map((each, at) => ({ color: seriesColor(each, at), text: isolateRuns(each.name, lang) }))}
            />
          </View>
        )}
      </View>
    </Card>
  );
}

/** All its figures, since a drawing says nothing to a screen reader. */
const spoken = ({ series, labels, unit }: Chart): string =>
  series
    .map(({ name, values }) => {
      // Goes by the labels, so a series that is too short still says a dash for each place it
      // lacks. A zero is said as a figure. With Jan, Feb, Mar and 5e8, null, 6e8 in iqd, this
      // gives "Jan 500M, Feb —, Mar 600M".
      const points = labels.map((label, at) => {
        const value = values[at] ?? null;
        return `${label} ${value === null ? '—' : axisText(value, unit)}`;
      });
      return `${name} ${points.join(', ')}`;
    })
    .join('; ');

const { textColors } = tokens;
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  title: { flex: 1, color: textColors.primary },
  unit: { color: textColors.tertiary },
  legend: { marginTop: 8 },
});
