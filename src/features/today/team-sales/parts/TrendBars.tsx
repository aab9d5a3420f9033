import { StyleSheet, View } from 'react-native';

import { GAUGE, STATUS_FILL } from '@/ui/chart/chartColors';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { Chart, ChartBar } from '../model/previewParts';

const HEIGHT = 96;
/** An empty month still shows where it stands. */
const LEAST = 3;

const colourOf = ({ now, hit }: ChartBar): string => {
  if (now) return GAUGE.red[0];
  return hit ? STATUS_FILL.active : tokens.brand.blueMid;
};

/** Six months side by side, and the line that the running one has to reach. */
export function TrendBars({ chart: { title, unit, bars, target, targetLabel, a11y } }: { chart: Chart }) {
  const top = Math.max(1, target ?? 0, ...bars.map(({ value }) => value));
  return (
    <View accessible accessibilityRole="image" accessibilityLabel={a11y}>
      <Text variant="label" weight="bold" style={styles.title}>
        {title}
      </Text>
      <Text variant="caption" style={styles.quiet}>
        {unit}
      </Text>
      <View {...hidden()} style={styles.plot}>
        {bars.map((bar) => (
          <View key={bar.key} style={styles.column}>
            <Text fixed variant="micro" weight="semibold" numberOfLines={1} style={styles.ink}>
              {bar.text}
            </Text>
            <View
              style={[
                styles.bar,
                { height: Math.max(LEAST, (HEIGHT * bar.value) / top), backgroundColor: colourOf(bar) },
              ]}
            />
            <Text fixed variant="micro" numberOfLines={1} style={bar.now ? styles.ink : styles.quiet}>
              {bar.label}
            </Text>
          </View>
        ))}
        {target !== null && <View style={[styles.target, { bottom: LABEL + (HEIGHT * target) / top }]} />}
      </View>
      {targetLabel && (
        <Text variant="caption" style={styles.quiet}>
          {targetLabel}
        </Text>
      )}
    </View>
  );
}

/** The height of a month's name. */
const LABEL = 18;
const { textColors } = tokens;
const styles = StyleSheet.create({
  title: { color: textColors.primary },
  ink: { color: textColors.primary },
  quiet: { color: textColors.secondary },
  plot: { flexDirection: 'row', alignItems: 'flex-end', gap: 6, marginTop: 8 },
  column: { flex: 1, alignItems: 'center', gap: 2 },
  bar: { width: '70%', borderTopStartRadius: 5, borderTopEndRadius: 5 },
  target: {
    position: 'absolute',
    start: 0,
    end: 0,
    borderTopWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: textColors.primary,
  },
});
