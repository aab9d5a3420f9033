import Svg, { Circle, Defs, Line, LinearGradient, Stop } from 'react-native-svg';

import { tokens } from '@/ui/theme/tokens';

import type { ColorPair } from './chartColors';
import { meterPct } from './geometry';
import { useSvgId } from './useSvgId';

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

/** How far the mark stands out on both sides of the arc, as on a progress bar. */
const REACH = 5;

/** The arc that rings and gauges are drawn with. */
export function ArcMeter({ size, stroke, pct, color, track = tokens.tint.track, mark = null, half = false }: Props) {
  const gradientId = useSvgId('a');
  const share = meterPct(pct ?? 0) / 100;
  const middle = size / 2;
  const reach = mark === null ? 0 : REACH;
  const radius = middle - stroke / 2 - reach;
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
  const across = { x1: size - stroke - 2 * reach + 1.5, x2: size - 1.5, y1: middle, y2: middle, transform: turned(at) };
  // the round end reaches beyond the figure, and would pass a mark that the figure has not
  const filled = mark === null || share === 1 ? length * share : Math.max(0.1, length * share - stroke / 2);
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
          strokeDashoffset={length - filled}
        />
      )}
      {mark !== null && (
        <>
          {/* at the very end a white edge would cut the round cap off */}
          {mark < 99 && <Line {...across} stroke="#FFFFFF" strokeWidth={6} />}
          <Line {...across} stroke={tokens.textColors.primary} strokeWidth={3} strokeLinecap="round" />
        </>
      )}
    </Svg>
  );
}
