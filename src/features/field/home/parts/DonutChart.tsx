/*
 * Draws shares of a whole as coloured arcs on a grey ring, with a legend beside it. Each positive
 * value becomes a full circle whose dash pattern shows just its own stretch, shifted past the
 * segments before it. The legend goes through the same array unfiltered, so a zero still gets its
 * line there.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

import { formatInt } from '@/ui/looks/glass/figures';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { Label } from '../../kit/captions';
import { look } from '../../kit/look';

const [SIZE, THICKNESS] = [112, 16];
/**
 * A stroke is centred on its radius, so half the thickness is taken off on both sides: (112 - 16)
 * / 2 = 48, and 48 + 8 reaches the edge at 56 without being cut off.
 */
const RING = { cx: SIZE / 2, cy: SIZE / 2, r: (SIZE - THICKNESS) / 2, fill: 'none', strokeWidth: THICKNESS };
const AROUND = 2 * Math.PI * RING.r;

interface Segment {
  readonly label: string;
  readonly value: number;
  readonly color: string;
}

/**
 * Negative values count as zero, in line with the arcs, which are drawn for positive values alone.
 */
const totalOf = (segments: readonly Segment[]): number =>
  segments.reduce((total, { value }) => total + Math.max(0, value), 0);

/** A ring with its legend, which also lists what draws nothing. */
export function DonutChart({ data }: { data: readonly Segment[] }) {
  // With values 3 and 1 the ring of about 301.6 splits into 226.2 and 75.4, and the second arc is
  // offset by -226.2 to start where the first ends. If nothing is positive the total is 0, but
  // then no arc is drawn and this division never runs.
  const lengthOf = (segments: readonly Segment[]) => (totalOf(segments) / totalOf(data)) * AROUND;
  return (
    <View style={styles.row}>
      <View aria-hidden style={styles.fromTop}>
        <Svg width={SIZE} height={SIZE}>
          <Circle {...RING} stroke={GX.sep} />
          {data.map(
            (segment, at) =>
              segment.value > 0 && (
                <Circle
                  key={segment.label}
                  {...RING}
                  stroke={segment.color}
                  strokeDasharray={[lengthOf([segment]), AROUND]}
                  strokeDashoffset={-lengthOf(data.slice(0, at))}
                />
              ),
          )}
        </Svg>
      </View>
      <View style={[look.grow, look.stack]}>
        {data.map(({ label, value, color }) => (
          <View key={label} style={look.line}>
            <View style={[styles.swatch, { backgroundColor: color }]} />
            <Text variant="meta" style={[look.grow, look.soft]}>
              {label}
            </Text>
            <Label text={formatInt(value)} />
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * A circle's stroke starts at three o'clock; the quarter turn back makes the first arc start at
 * the top.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  fromTop: { transform: [{ rotate: '-90deg' }] },
  swatch: { width: 10, height: 10, borderRadius: 3 },
});
