import { useId } from 'react';
import Svg, { Circle, Defs, Line, LinearGradient, Path, Stop } from 'react-native-svg';

import { isRtl } from '@/core/format/direction';
import { tokens } from '@/ui/theme/tokens';

import type { CumulativeModel, CumulativePoint } from './cumulativeChart';
import { pathText } from './geometry';

export const PLOT_HEIGHT = 140;
/** Kept free for the tip. */
export const PLOT_TOP = 26;
const SIDE = 5;
const INK = '#C4050F';

interface Props {
  vm: Pick<CumulativeModel, 'slots' | 'points' | 'target' | 'max'>;
  width: number;
  /** The one under the finger. */
  point: CumulativePoint | undefined;
}

export function CumulativeLines({ vm: { slots, points, target, max }, width, point }: Props) {
  const fadeId = `f${useId().replaceAll(/[^A-Za-z0-9]/g, '')}`;
  const rtl = isRtl();
  const xOf = (slot: number) => {
    const x = SIDE + (slot / Math.max(1, slots - 1)) * (width - 2 * SIDE);
    return rtl ? width - x : x;
  };
  const bottom = PLOT_HEIGHT - 1;
  const yOf = (value: number) => bottom - (max > 0 ? Math.max(0, value) / max : 0) * (bottom - PLOT_TOP - SIDE);
  const places = points.map(({ i, v }) => ({ x: xOf(i), y: yOf(v) }));
  const line = pathText(places);
  const [first, last] = [places[0], places.at(-1)];
  const shown = point ? { x: xOf(point.i), y: yOf(point.v) } : last;
  return (
    <Svg width={width} height={PLOT_HEIGHT}>
      <Defs>
        <LinearGradient id={fadeId} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={INK} stopOpacity={0.18} />
          <Stop offset="1" stopColor={INK} stopOpacity={0} />
        </LinearGradient>
      </Defs>
      <Line x1={0} x2={width} y1={bottom} y2={bottom} stroke={tokens.line.hair} strokeWidth={1} />
      {first && last && (
        <Path
          d={`${line} L${last.x.toFixed(1)} ${bottom} L${first.x.toFixed(1)} ${bottom} Z`}
          fill={`url(#${fadeId})`}
        />
      )}
      {target !== null && (
        // an even pace: its share after the first slot, all of it after the last
        <Line
          x1={xOf(0)}
          y1={yOf(target / Math.max(1, slots))}
          x2={xOf(Math.max(1, slots - 1))}
          y2={yOf(target)}
          stroke={tokens.textColors.primary}
          strokeWidth={1.5}
          strokeDasharray={[4, 4]}
        />
      )}
      <Path d={line} fill="none" stroke={INK} strokeWidth={2.5} strokeLinecap="round" strokeLinejoin="round" />
      {point && shown && (
        <Line x1={shown.x} x2={shown.x} y1={PLOT_TOP} y2={bottom} stroke={tokens.line.hair2} strokeWidth={1} />
      )}
      {shown && <Circle cx={shown.x} cy={shown.y} r={4.5} fill={INK} stroke="#FFFFFF" strokeWidth={2} />}
    </Svg>
  );
}
