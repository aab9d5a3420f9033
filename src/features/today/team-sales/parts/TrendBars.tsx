import { StyleSheet, View } from 'react-native';

import { GAUGE, STATUS_FILL } from '@/ui/chart/chartColors';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { Chart, ChartBar } from '../model/previewParts';

const HEIGHT = 96;
/** The height of an empty month, which still shows where it stands. */
const LEAST = 3;

const colourOf = ({ now, hit }: ChartBar): string => {
  if (now) return GAUGE.red[0];
  return hit ? STATUS_FILL.active : tokens.brand.blueMid;
};

/** Six months side by side, and the line that the running one has to reach. */
export function TrendBars({ chart: { title, unit, bars, target, targetLabel, a11y } }: { chart: Chart }) {
  const top = Math.max(1, target ?? 0, ...bars.map(({ value }) => value));
  const heightOf = (value: number) => Math.max(LEAST, (HEIGHT * value) / top);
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
            {/* in a row of their own: the line of the target runs across the bars */}
            <Text fixed variant="micro" weight="semibold" numberOfLines={1} style={styles.ink}>
              {bar.text}
            </Text>
            <View style={styles.room}>
              <View style={[styles.bar, { height: heightOf(bar.value), backgroundColor: colourOf(bar) }]} />
              {target !== null && <View style={[styles.target, { bottom: heightOf(target) }]} />}
            </View>
            <Text fixed variant="micro" numberOfLines={1} style={bar.now ? styles.ink : styles.quiet}>
              {bar.label}
            </Text>
          </View>
        ))}
      </View>
      {targetLabel && (
        <Text variant="caption" style={styles.quiet}>
          {targetLabel}
        </Text>
      )}
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  title: { color: textColors.primary },
  ink: { color: textColors.primary },
  quiet: { color: textColors.secondary },
  plot: { flexDirection: 'row', marginTop: 8 },
  column: { flex: 1, alignItems: 'center', gap: 2 },
  room: { width: '100%', height: HEIGHT, alignItems: 'center', justifyContent: 'flex-end' },
  bar: { width: '60%', borderTopStartRadius: 5, borderTopEndRadius: 5 },
  target: { position: 'absolute', start: 0, end: 0, height: 1.5, backgroundColor: textColors.primary },
});
