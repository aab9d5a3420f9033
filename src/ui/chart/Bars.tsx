import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { gradient } from '@/platform/gradient';
import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { BARS, barGeometry, chartTop } from './barGeometry';
import { ColumnLabel, LABEL_SIZE } from './ColumnLabel';
import { labelsThatFit, liftedLabels } from './labelRoom';
import { LegendMark } from './LegendMark';
import { useWidth } from './useWidth';

export interface TrendBar {
  readonly key: string;
  readonly label: string;
  readonly value: number;
  /** Over the bar. */
  readonly text: string | null;
  readonly target?: number | null;
}

interface Props {
  bars: readonly TrendBar[];
  a11y: string;
  note: string | null;
  targetLine?: string | null;
}

/** The last months as bars, the newest one strong. */
export const Bars = memo(function Bars({ bars, a11y, note, targetLine }: Props) {
  const [width, onLayout] = useWidth(32);
  const top = chartTop(bars);
  const last = bars.length - 1;
  const room = {
    pitch: (width + BARS.gap) / Math.max(1, bars.length),
    size: LABEL_SIZE,
    // from the newest back
    order: bars.map((_, i) => last - i),
  };
  const texts = bars.map(({ text }) => text);
  const bottoms = bars.map(({ value, target }) => barGeometry(value, target, top).labelBottom);
  const values = liftedLabels(texts, labelsThatFit(texts, room), bottoms, room);
  const names = labelsThatFit(
    bars.map(({ label }) => label),
    room,
  );
  return (
    <PulseCard style={styles.card}>
      <View accessible accessibilityRole="image" accessibilityLabel={a11y} onLayout={onLayout}>
        <View {...hidden()} style={styles.plot}>
          {bars.map((bar, i) => (
            <Column key={bar.key} bar={bar} top={top} now={i === last} valueAt={values.get(i)} name={names.has(i)} />
          ))}
        </View>
      </View>
      {targetLine ? (
        <View style={styles.legend}>
          <LegendMark mark="line" />
          <Text variant="caption" style={styles.quiet}>
            {targetLine}
          </Text>
        </View>
      ) : null}
      {note ? (
        <Text variant="meta" style={styles.note}>
          {note}
        </Text>
      ) : null}
    </PulseCard>
  );
});

interface ColumnProps {
  bar: TrendBar;
  top: number;
  now: boolean;
  /** The foot of the figure; none where there is no room for it. */
  valueAt: number | undefined;
  /** Whether there is room for the name. */
  name: boolean;
}

function Column({ bar, top, now, valueAt, name }: ColumnProps) {
  const { bar: height, line } = barGeometry(bar.value, bar.target, top);
  return (
    <View style={styles.column}>
      <View style={[styles.bar, { height }, now && styles.now]} />
      {line !== null && <View style={[styles.line, { bottom: BARS.axis + line - BARS.line / 2 }]} />}
      {valueAt !== undefined && bar.text ? (
        <ColumnLabel text={bar.text} bottom={BARS.axis + valueAt} color={textColors.secondary} bold={now} />
      ) : null}
      {name && <ColumnLabel text={bar.label} bottom={0} color={textColors.tertiary} />}
    </View>
  );
}

const { textColors } = tokens;
const [nowTop, nowFoot] = BARS.now;
const styles = StyleSheet.create({
  card: { padding: 16, gap: 10 },
  plot: { flexDirection: 'row', gap: BARS.gap, height: BARS.height },
  column: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', paddingBottom: BARS.axis },
  bar: {
    width: '100%',
    maxWidth: BARS.maxWidth,
    borderTopStartRadius: 8,
    borderTopEndRadius: 8,
    borderBottomStartRadius: 3,
    borderBottomEndRadius: 3,
    backgroundColor: BARS.fill,
  },
  now: { backgroundColor: nowFoot, ...gradient(`linear-gradient(180deg, ${nowTop}, ${nowFoot})`) },
  line: {
    position: 'absolute',
    start: 2,
    end: 2,
    height: BARS.line,
    borderRadius: 1,
    backgroundColor: textColors.primary,
  },
  legend: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  quiet: { flexShrink: 1, color: textColors.tertiary },
  note: { color: textColors.secondary },
});
