import { memo, useState } from 'react';
import { Platform, StyleSheet, View, type GestureResponderEvent } from 'react-native';

import { isRtl } from '@/core/format/direction';
import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { ChartHead, ChartNote } from './ChartHead';
import { scrubIndex } from './chartTouch';
import type { CumulativeModel } from './cumulativeChart';
import { CumulativeLines, LINE_INK, PLOT_HEIGHT } from './CumulativeLines';
import { textWidth } from './labelRoom';
import { useWidth } from './useWidth';

/** How a figure has grown over a period, beside the pace that its target asks for. */
export const CumulativeCard = memo(function CumulativeCard({ vm }: { vm: CumulativeModel }) {
  const { axis, legend } = vm;
  return (
    <PulseCard style={styles.card}>
      <ChartHead title={vm.title} unit={vm.unit} />
      <View>
        <Chart vm={vm} />
        <View style={styles.axis}>
          {Array.from(axis, (text, i) => (
            <Text fixed key={i} variant="micro" weight="regular" style={styles.quiet}>
              {text}
            </Text>
          ))}
        </View>
      </View>
      <View style={styles.foot}>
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
        <ChartNote text={vm.hint} />
      </View>
    </PulseCard>
  );
});

function Chart({ vm }: { vm: CumulativeModel }) {
  const { points, slots } = vm;
  const [width, onLayout] = useWidth(32);
  const [touched, setTouched] = useState<number | null>(null);
  const scrub = ({ nativeEvent }: GestureResponderEvent) =>
    setTouched(scrubIndex(points, slots, nativeEvent.locationX, width, isRtl()));
  // untouched, it answers the first question: where are we now?
  const point = points[touched ?? -1] ?? points.at(-1);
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
      onResponderGrant={(event) => {
        scrub(event);
        return true; // Android's own scroll view does not ask first: this keeps it out
      }}
      onResponderMove={scrub}
      style={KEEPS_TOUCH}
    >
      <View style={styles.untouched}>
        {point && <Tip text={point.tip} at={point.i / Math.max(1, slots - 1)} width={width} />}
        <CumulativeLines vm={vm} width={width} point={point} />
      </View>
    </View>
  );
}

/** The figure of a point, over the chart and as near to the point as the edges allow. */
function Tip({ text, at, width }: { text: string; at: number; width: number }) {
  const own = Math.min(width, textWidth(text, 12) + 24);
  const start = Math.max(0, Math.min(at * width - own / 2, width - own));
  return (
    <View style={[styles.tip, { width: own, marginStart: start }]}>
      <Text fixed variant="caption" weight="bold" numberOfLines={1} style={styles.tipText}>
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
const TIP = 26;
/** `touchAction` says the same to a browser. */
const IN_BROWSER = Platform.OS === 'web' ? ({ touchAction: 'none' } as const) : null;
const KEEPS_TOUCH = { height: TIP + PLOT_HEIGHT, userSelect: 'none', ...IN_BROWSER } as const;
const { textColors, flat } = tokens;
const styles = StyleSheet.create({
  card: { padding: 16, gap: 12 },
  quiet: { color: textColors.tertiary },
  // a touch tells its place in the view that it hits, so only the plot itself may be hit
  untouched: { flex: 1, justifyContent: 'flex-end', pointerEvents: 'none' },
  tip: { height: TIP, alignItems: 'center', justifyContent: 'center', borderRadius: 9, backgroundColor: flat.charcoal },
  tipText: { color: textColors.onFill, fontVariant: ['tabular-nums'] },
  axis: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 2 },
  foot: { alignItems: 'center', gap: 4 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 16, rowGap: 4 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { color: textColors.secondary },
  line: { width: 14, height: 3, borderRadius: 2, backgroundColor: LINE_INK },
  dashes: { flexDirection: 'row', gap: 3 },
  dash: { width: 4, height: 2, backgroundColor: textColors.primary },
});
