import Svg, { Circle, Defs, Line, LinearGradient, Path, Stop } from 'react-native-svg';

import { isRtl } from '@/core/format/direction';
import { tokens } from '@/ui/theme/tokens';

import type { CumulativeModel, CumulativePoint } from './cumulativeChart';
import { pathText } from './geometry';
import { useSvgId } from './useSvgId';

export const PLOT_HEIGHT = 140;
export const LINE_INK = '#C4050F';
/** Around the lines, for the dots at their ends. */
const EDGE = 6;
const HEADROOM = 14;
/** The faint lines across, as shares of the target: a quarter, a half, three quarters, all of it. */
const LEVELS = [0.25, 0.5, 0.75, 1];

interface Props {
  vm: Pick<CumulativeModel, 'slots' | 'points' | 'target' | 'max'>;
  width: number;
  /** The one whose figure is told. */
  point: CumulativePoint | undefined;
}

export function CumulativeLines({ vm: { slots, points, target, max }, width, point }: Props) {
  const fadeId = useSvgId('f');
  const rtl = isRtl();
  const lastSlot = Math.max(1, slots - 1);
  const xOf = (slot: number) => {
    const x = EDGE + (slot / lastSlot) * (width - 2 * EDGE);
    return rtl ? width - x : x;
  };
  const bottom = PLOT_HEIGHT - EDGE;
  const yOf = (value: number) => bottom - (max > 0 ? Math.max(0, value) / max : 0) * (bottom - HEADROOM);
  const places = points.map(({ i, v }) => ({ x: xOf(i), y: yOf(v) }));
  const line = pathText(places);
  const [first] = places;
  const across = (y: number) => ({ x1: 0, x2: width, y1: y, y2: y });
  const { hair, hair2 } = tokens.line;
  const ink = tokens.textColors.primary;
  return (
    <Svg width={width} height={PLOT_HEIGHT}>
      <Defs>
        <LinearGradient id={fadeId} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={LINE_INK} stopOpacity={0.16} />
          <Stop offset="1" stopColor={LINE_INK} stopOpacity={0.01} />
        </LinearGradient>
      </Defs>
      {LEVELS.map((share) => (
        <Line key={share} {...across(yOf(share * (target ?? max)))} stroke={hair} strokeOpacity={0.6} />
      ))}
      <Line {...across(bottom)} stroke={hair2} strokeOpacity={0.5} />
      {first && <Path d={`${line} V${bottom} H${first.x.toFixed(1)} Z`} fill={`url(#${fadeId})`} />}
      {target !== null && (
        <>
          {/* an even pace: its share after the first slot, all of it after the last */}
          <Line
            x1={xOf(0)}
            y1={yOf(target / Math.max(1, slots))}
            x2={xOf(lastSlot)}
            y2={yOf(target)}
            stroke={ink}
            strokeWidth={1.25}
            strokeDasharray={[4, 4]}
          />
          <Circle cx={xOf(lastSlot)} cy={yOf(target)} r={3.5} fill="#FFFFFF" stroke={ink} strokeWidth={1.5} />
        </>
      )}
      {point && <Line x1={xOf(point.i)} x2={xOf(point.i)} y1={0} y2={bottom} stroke={hair2} />}
      <Path d={line} fill="none" stroke={LINE_INK} strokeWidth={2.5} strokeLinecap="round" strokeLinejoin="round" />
      {point && <Circle cx={xOf(point.i)} cy={yOf(point.v)} r={5} fill={LINE_INK} stroke="#FFFFFF" strokeWidth={2} />}
    </Svg>
  );
}
