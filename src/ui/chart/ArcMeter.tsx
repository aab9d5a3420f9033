import { useId } from 'react';
import Svg, { Circle, Defs, Line, LinearGradient, Stop } from 'react-native-svg';

import { tokens } from '@/ui/theme/tokens';

import type { ColorPair } from './chartColors';
import { meterPct } from './geometry';

interface Props {
  /** From side to side. */
  size: number;
  stroke: number;
  pct: number | null | undefined;
  color: string | ColorPair;
  track?: string;
  /** Where the figure should be by now, in percent. */
  mark?: number | null;
  /** The upper half of the circle, from left to right; a whole one runs clockwise from its top. */
  half?: boolean;
}

/** The arc that rings and gauges are drawn with. */
export function ArcMeter({ size, stroke, pct, color, track = tokens.tint.track, mark = null, half = false }: Props) {
  const gradientId = `a${useId().replaceAll(/[^A-Za-z0-9]/g, '')}`;
  const share = meterPct(pct ?? 0) / 100;
  const middle = size / 2;
  const radius = middle - stroke / 2;
  const around = 2 * Math.PI * radius;
  const length = half ? around / 2 : around;
  const from = half ? 180 : -90;
  const turned = (degrees: number) => `rotate(${degrees} ${middle} ${middle})`;
  const arc = {
    cx: middle,
    cy: middle,
    r: radius,
    fill: 'none',
    strokeWidth: stroke,
    strokeLinecap: 'round',
    strokeDasharray: [length, around],
    transform: turned(from),
  } as const;
  const at = from + (meterPct(mark ?? 0) / 100) * (half ? 180 : 360);
  const across = { x1: size - stroke, x2: size, y1: middle, y2: middle, transform: turned(at) };
  return (
    <Svg width={size} height={half ? middle + stroke / 2 : size}>
      {typeof color !== 'string' && (
        <Defs>
          <LinearGradient id={gradientId} x1="0" y1="0" x2="1" y2="0">
            <Stop offset="0" stopColor={color[0]} />
            <Stop offset="1" stopColor={color[1]} />
          </LinearGradient>
        </Defs>
      )}
      <Circle {...arc} stroke={track} />
      {/* the round end of an empty arc would leave a dot */}
      {share > 0 && (
        <Circle
          {...arc}
          stroke={typeof color === 'string' ? color : `url(#${gradientId})`}
          strokeDashoffset={length * (1 - share)}
        />
      )}
      {mark !== null && (
        <>
          <Line {...across} stroke="#FFFFFF" strokeWidth={7} />
          <Line {...across} stroke={tokens.textColors.primary} strokeWidth={3.5} />
        </>
      )}
    </Svg>
  );
}
