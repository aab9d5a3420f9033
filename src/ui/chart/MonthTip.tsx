import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { CHANGE_INK } from './chartColors';
import { tooltipStart } from './chartTouch';
import type { MonthTooltip, TooltipLine } from './monthChart';

interface Props {
  tooltip: MonthTooltip;
  index: number;
  count: number;
  width: number;
}

const WIDEST = 248;
/** The width of the arrow. */
const ARROW = 16;
const CORNER = 14;

/** The figures of the chosen month. It stands under the bars and points at its own, so that it hides none. */
export function MonthTip({ tooltip, index, count, width }: Props) {
  const tipWidth = Math.min(WIDEST, width);
  const start = tooltipStart(index, count, width, tipWidth);
  const middle = ((index + 0.5) / count) * width;
  const arrow = Math.min(tipWidth - ARROW - CORNER, Math.max(CORNER, middle - start - ARROW / 2));
  return (
    <View accessibilityLiveRegion="polite" style={[styles.tip, { width: tipWidth, marginStart: start }]}>
      <View style={[styles.arrow, { start: arrow }]}>
        <View style={styles.corner} />
      </View>
      <Text variant="label" weight="bold" style={styles.title}>
        {tooltip.title}
      </Text>
      {tooltip.lines.map((line) => (
        <Line key={line.label} {...line} />
      ))}
    </View>
  );
}

function Line({ label, value, delta, tone }: TooltipLine) {
  const color = (!delta && tone && CHANGE_INK[tone]) || textColors.primary;
  return (
    <View style={styles.line}>
      <Text variant="caption" numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      <Text variant="caption" weight="bold" numberOfLines={1} style={[styles.value, { color }]}>
        {[value, delta].filter(Boolean).join('  ')}
      </Text>
    </View>
  );
}

const { textColors, surfaces, line } = tokens;
const styles = StyleSheet.create({
  tip: {
    gap: 4,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: CORNER,
    borderWidth: 1,
    borderColor: line.hair,
    backgroundColor: surfaces.canvas,
  },
  // half of a square that stands on its corner, over the edge of the tip
  arrow: { position: 'absolute', top: -ARROW / 2, width: ARROW, height: ARROW / 2, overflow: 'hidden' },
  corner: {
    width: 11,
    height: 11,
    marginTop: 3,
    alignSelf: 'center',
    borderWidth: 1,
    borderColor: line.hair,
    backgroundColor: surfaces.canvas,
    transform: [{ rotate: '45deg' }],
  },
  title: { color: textColors.primary },
  line: { flexDirection: 'row', gap: 10 },
  label: { flexGrow: 1, flexShrink: 1, color: textColors.secondary },
  value: { flexShrink: 0, fontVariant: ['tabular-nums'] },
});
