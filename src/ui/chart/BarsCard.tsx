import { memo, useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';

import { ChartHead, ChartNote } from './ChartHead';
import { ChartLegend } from './ChartLegend';
import { LABEL_SIZE } from './ColumnLabel';
import { labelsThatFit, liftedLabels } from './labelRoom';
import { BI_BARS, biPlaces, type MonthPlace } from './monthBars';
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
  const { bars, months } = vm;
  const [pressed, setPressed] = useState<number | null>(null);
  const [width, onLayout] = useWidth(32);
  const select = useCallback((index: number) => setPressed((now) => (now === index ? null : index)), []);
  // another period may have fewer months
  const chosen = pressed === null ? undefined : bars[pressed];
  const selected = chosen ? pressed : null;
  const places = useMemo(() => biPlaces(bars), [bars]);
  const words = useMemo(() => roomFor(bars, places, width, selected), [bars, places, width, selected]);
  return (
    <PulseCard style={styles.card}>
      <View>
        <ChartHead title={vm.title} unit={vm.unit} />
        <ChartNote text={vm.hint} />
      </View>
      <View role="group" aria-label={vm.a11y} onLayout={onLayout} style={[styles.chart, { gap: gapOf(bars) }]}>
        {bars.map((bar, i) => (
          <MonthColumn
            key={bar.key}
            bar={bar}
            index={i}
            place={places[i] as MonthPlace}
            lit={barLit(bar, isolate) && (selected === null || i === selected)}
            selected={i === selected}
            valueAt={words.values.get(i)}
            name={words.names.has(i)}
            onPress={select}
          />
        ))}
      </View>
      {chosen && selected !== null && (
        <MonthTip tooltip={chosen.tooltip} index={selected} count={bars.length} width={width} />
      )}
      <ChartLegend legend={vm.legend} isolate={isolate} onPress={(key) => onIsolate(toggleIsolate(isolate, key))} />
      {vm.legendHint || vm.note ? (
        <View style={styles.notes}>
          <ChartNote text={vm.legendHint} />
          <ChartNote text={vm.note} />
        </View>
      ) : null}
      {months.map((month) => (
        <MonthLineCard key={month.key} month={month} />
      ))}
    </PulseCard>
  );
});

/**
 * A year has more months than words fit. Then the names skip evenly, and of the figures only the touched month's, this
 * month's and the highest are written: the others are one touch away.
 */
function roomFor(bars: readonly MonthBar[], places: readonly MonthPlace[], width: number, selected: number | null) {
  const room = { pitch: (width + gapOf(bars)) / Math.max(1, bars.length), size: LABEL_SIZE };
  const current = bars.findIndex((bar) => bar.now);
  const now = current < 0 ? bars.length - 1 : current;
  const middle = selected ?? now;
  const outwards = bars.map((_, i) => i).toSorted((a, b) => Math.abs(a - middle) - Math.abs(b - middle));
  const texts = bars.map(({ text }) => text);
  const all = labelsThatFit(texts, { ...room, order: outwards });
  const highest = bars.reduce((best, { value }, i) => (value > (bars[best]?.value ?? 0) ? i : best), 0);
  const fits = all.size === texts.filter(Boolean).length;
  const shown = fits ? all : labelsThatFit(texts, { ...room, order: [middle, now, highest] });
  // a figure does not stand on last year's bar either
  const bottoms = places.map(({ labelBottom, ly }) => Math.max(labelBottom, (ly ?? 0) + 2));
  const names = bars.map(({ label }) => label);
  return {
    values: liftedLabels(texts, shown, bottoms, room),
    names: labelsThatFit(names, { ...room, order: outwards }),
  };
}

const gapOf = ({ length }: readonly MonthBar[]): number => (length > 7 ? 3 : 7);
const styles = StyleSheet.create({
  card: { padding: 16, gap: 12 },
  chart: { flexDirection: 'row', height: BI_BARS.height },
  notes: { alignItems: 'center', marginTop: -4 },
});
