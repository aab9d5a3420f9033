import { StyleSheet, View } from 'react-native';

import { METER_MIN_FILL, meterPct } from '@/ui/chart/geometry';
import { tokens } from '@/ui/theme/tokens';

import { REPORT_COLORS } from '../kit/palette';

interface Props {
  /** In percent, like the tick. */
  fill: number;
  color: string;
  /** A mark across the track, such as a target. */
  tick?: number | null;
  height?: number;
}

/** A bar that fills from where reading starts. */
export function Meter({ fill, color, tick, height = 8 }: Props) {
  const pct = meterPct(fill);
  const round = { height, borderRadius: height / 2 };
  return (
    <View style={styles.meter}>
      <View style={[styles.track, round]}>
        {pct > 0 && <View style={[round, { width: `${pct}%`, minWidth: METER_MIN_FILL, backgroundColor: color }]} />}
      </View>
      {typeof tick === 'number' && <View style={[styles.tick, { start: `${meterPct(tick)}%` }]} />}
    </View>
  );
}

interface StackProps {
  /** In percent of the whole bar: what is missing to 100 stays empty. */
  segs: readonly { readonly pct: number; readonly color: string }[];
}

export const StackBar = ({ segs }: StackProps) => (
  <View style={[styles.track, styles.stack]}>
    {segs
      .filter(({ pct }) => pct > 0)
      .map(({ pct, color }) => (
        <View key={color} style={{ width: `${pct}%`, backgroundColor: color }} />
      ))}
  </View>
);

const styles = StyleSheet.create({
  meter: { pointerEvents: 'none' },
  track: { overflow: 'hidden', backgroundColor: REPORT_COLORS.track },
  stack: { flexDirection: 'row', height: 10, borderRadius: 5 },
  tick: {
    position: 'absolute',
    top: -3,
    bottom: -3,
    width: 2,
    marginStart: -1,
    borderRadius: 2,
    backgroundColor: tokens.textColors.primary,
  },
});
