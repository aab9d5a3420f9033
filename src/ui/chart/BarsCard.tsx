import { memo, useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/pulse/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { ChartLegend } from './ChartLegend';
import { LABEL_SIZE } from './ColumnLabel';
import { labelsThatFit } from './labelRoom';
import { BI_BARS, biScale } from './monthBars';
import type { MonthBar, MonthChart } from './monthChart';
import { MonthColumn } from './MonthColumn';
import { barLit, toggleIsolate, type Isolate } from './monthFilter';
import { MonthLineCard } from './MonthLineCard';
import { MonthTip } from './MonthTip';
import { useWidth } from './useWidth';

interface Props {
  vm: MonthChart;
  isolate: Isolate;
  onIsolate: (next: Isolate) => void;
}

/** The months of a period against their targets and the year before. A press on a month tells its figures. */
export const BarsCard = memo(function BarsCard({ vm, isolate, onIsolate }: Props) {
  const { bars, legend, months } = vm;
  const [selected, setSelected] = useState<number | null>(null);
  const [width, onLayout] = useWidth(32);
  const { top, clipped } = useMemo(() => biScale(bars), [bars]);
  const words = useMemo(() => roomFor(bars, width), [bars, width]);
  const select = useCallback((index: number) => setSelected((now) => (now === index ? null : index)), []);
  const chosen = selected === null ? undefined : bars[selected];
  return (
    <PulseCard style={styles.card}>
      <View style={styles.head}>
        {vm.title ? (
          <Text variant="heading" accessibilityRole="header" style={styles.title}>
            {vm.title}
          </Text>
        ) : null}
        {vm.unit ? (
          <Text variant="caption" style={styles.quiet}>
            {vm.unit}
          </Text>
        ) : null}
      </View>
      <View role="group" aria-label={vm.a11y} onLayout={onLayout} style={styles.chart}>
        {bars.map((bar, i) => (
          <MonthColumn
            key={bar.key}
            bar={bar}
            index={i}
            top={top}
            clipped={clipped}
            lit={barLit(bar, isolate) && (!chosen || i === selected)}
            selected={i === selected}
            value={words.values.has(i)}
            name={words.names.has(i)}
            onPress={select}
          />
        ))}
      </View>
      {chosen && selected !== null ? (
        <MonthTip tooltip={chosen.tooltip} index={selected} count={bars.length} width={width} />
      ) : (
        <Line text={vm.hint} />
      )}
      {legend.length > 0 && (
        <ChartLegend legend={legend} isolate={isolate} onPress={(key) => onIsolate(toggleIsolate(isolate, key))} />
      )}
      <Line text={vm.legendHint} />
      <Line text={vm.note} />
      {months.map((month) => (
        <MonthLineCard key={month.key} month={month} />
      ))}
    </PulseCard>
  );
});

function Line({ text }: { text: string | null }) {
  return text ? (
    <Text variant="caption" style={styles.quiet}>
      {text}
    </Text>
  ) : null;
}

/**
 * A year has more months than words fit. Then the names skip evenly, and of the figures only this month's and the
 * highest are written: the others are one touch away.
 */
function roomFor(bars: readonly MonthBar[], width: number) {
  const room = { pitch: (width + GAP) / Math.max(1, bars.length), size: LABEL_SIZE };
  const now = Math.max(
    0,
    bars.findIndex((bar) => bar.now),
  );
  const fromNow = bars.map((_, i) => i).toSorted((a, b) => Math.abs(a - now) - Math.abs(b - now));
  const texts = bars.map(({ text }) => text);
  const all = labelsThatFit(texts, { ...room, order: fromNow });
  const highest = bars.reduce((best, { value }, i) => (value > (bars[best]?.value ?? 0) ? i : best), 0);
  const fits = all.size === texts.filter(Boolean).length;
  return {
    values: fits ? all : labelsThatFit(texts, { ...room, order: [now, highest] }),
    names: labelsThatFit(
      bars.map(({ label }) => label),
      { ...room, order: fromNow },
    ),
  };
}

const GAP = 3;
const { textColors } = tokens;
const styles = StyleSheet.create({
  card: { padding: 16, gap: 12 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  title: { flexShrink: 1, color: textColors.primary },
  quiet: { color: textColors.tertiary },
  chart: { flexDirection: 'row', gap: GAP, height: BI_BARS.height },
});
