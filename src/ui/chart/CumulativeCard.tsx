import { memo, useState } from 'react';
import { StyleSheet, View, type GestureResponderEvent } from 'react-native';

import { isRtl } from '@/core/format/direction';
import { PulseCard } from '@/ui/pulse/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { scrubIndex } from './chartTouch';
import type { CumulativeModel } from './cumulativeChart';
import { CumulativeLines, PLOT_HEIGHT, PLOT_TOP } from './CumulativeLines';
import { textWidth } from './labelRoom';
import { useWidth } from './useWidth';

/** How a figure has grown over a period, beside the pace that its target asks for. */
export const CumulativeCard = memo(function CumulativeCard({ vm }: { vm: CumulativeModel }) {
  const { title, unit, hint, axis, legend } = vm;
  return (
    <PulseCard style={styles.card}>
      <View style={styles.head}>
        {title ? (
          <Text variant="heading" accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
        ) : null}
        {unit ? (
          <Text variant="caption" style={styles.quiet}>
            {unit}
          </Text>
        ) : null}
      </View>
      <View>
        <Chart vm={vm} />
        <View style={styles.axis}>
          {Array.from(axis, (text, i) => (
            <Text key={i} variant="micro" weight="regular" style={styles.quiet}>
              {text}
            </Text>
          ))}
        </View>
      </View>
      {hint ? (
        <Text variant="caption" style={styles.quiet}>
          {hint}
        </Text>
      ) : null}
      {legend.length > 0 && (
        <View style={styles.legend}>
          {legend.map(({ kind, label }) => (
            <View key={kind} style={styles.entry}>
              {kind === 'line' ? <View style={styles.line} /> : <Dashes />}
              <Text variant="caption" style={styles.label}>
                {label}
              </Text>
            </View>
          ))}
        </View>
      )}
    </PulseCard>
  );
});

function Chart({ vm }: { vm: CumulativeModel }) {
  const { points, slots } = vm;
  const [width, onLayout] = useWidth(32);
  const [touched, setTouched] = useState<number | null>(null);
  const scrub = ({ nativeEvent }: GestureResponderEvent) =>
    setTouched(scrubIndex(points, slots, nativeEvent.locationX, width, isRtl()));
  const point = touched === null ? undefined : points[touched];
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={vm.a11y}
      onLayout={onLayout}
      onStartShouldSetResponder={always}
      onMoveShouldSetResponder={always}
      // else the list takes the finger away as soon as it moves up or down
      onResponderTerminationRequest={never}
      onResponderGrant={scrub}
      onResponderMove={scrub}
      style={styles.plot}
    >
      <View style={styles.untouched}>
        <CumulativeLines vm={vm} width={width} point={point} />
        {point && <Tip text={point.tip} at={point.i / Math.max(1, slots - 1)} width={width} />}
      </View>
    </View>
  );
}

/** The figure of a point, over the chart and as near to the point as the edges allow. */
function Tip({ text, at, width }: { text: string; at: number; width: number }) {
  const own = Math.min(width, textWidth(text, 12) + 28);
  return (
    <View style={[styles.tip, { width: own, start: Math.max(0, Math.min(at * width - own / 2, width - own)) }]}>
      <Text variant="caption" weight="bold" numberOfLines={1} style={styles.tipText}>
        {text}
      </Text>
    </View>
  );
}

function Dashes() {
  return (
    <View style={styles.dashes}>
      <View style={styles.dash} />
      <View style={styles.dash} />
    </View>
  );
}

const always = () => true;
const never = () => false;
const { textColors, flat } = tokens;
const styles = StyleSheet.create({
  card: { padding: 16, gap: 10 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  title: { flexShrink: 1, color: textColors.primary },
  quiet: { color: textColors.tertiary },
  plot: { height: PLOT_HEIGHT },
  // a touch tells its place in the view that it hits, so only the plot itself may be hit
  untouched: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  tip: {
    position: 'absolute',
    top: 0,
    height: PLOT_TOP - 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: PLOT_TOP / 2,
    backgroundColor: flat.charcoal,
  },
  tipText: { color: textColors.onFill, fontVariant: ['tabular-nums'] },
  axis: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 6 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 6 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { color: textColors.secondary },
  line: { width: 14, height: 3, borderRadius: 2, backgroundColor: '#C4050F' },
  dashes: { flexDirection: 'row', gap: 3 },
  dash: { width: 4, height: 2, backgroundColor: textColors.primary },
});
