import { View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { type Point, smoothPath } from './smoothPath';

interface Props {
  data: readonly number[];
  /** A second, dashed line on the same scale. */
  compareData?: readonly number[];
  width: number;
  height: number;
  stroke?: string;
  strokeWidth?: number;
  withDots?: boolean;
  withEndDot?: boolean;
  withArea?: boolean;
}

const END_DOT = 3;

/** A small trend line. Time runs to the right in Arabic too; the words beside it carry the meaning. */
export function Sparkline({ data, compareData, width, height, ...look }: Props) {
  const { stroke = '#6C5DE3', strokeWidth = 2, withDots = false, withEndDot = true, withArea = false } = look;
  const [own = [], other = []] = [data, compareData].map((series) => series?.filter(Number.isFinite));
  if (own.length < 2) return null;
  const low = Math.min(...own, ...other);
  const span = Math.max(...own, ...other) - low;
  // the curve swings up to an eighth beyond its points
  const pad = { x: END_DOT + 1, y: Math.max(END_DOT + 1, height / 10 + strokeWidth / 2) };
  const pointsOf = (series: readonly number[]): Point[] =>
    series.map((value, i) => ({
      x: pad.x + (i * (width - 2 * pad.x)) / (series.length - 1),
      y: height - pad.y - (span > 0 ? (value - low) / span : 0.5) * (height - 2 * pad.y),
    }));
  const points = pointsOf(own);
  const line = smoothPath(points);
  const end = points.at(-1) as Point;
  return (
    <View {...hidden()} style={{ width, height }}>
      <Svg width={width} height={height} fill="none" strokeWidth={strokeWidth} strokeLinecap="round">
        {withArea && <Path d={`${line} V ${height} H ${pad.x} Z`} fill={stroke} fillOpacity={0.1} />}
        {other.length > 1 && <Path d={smoothPath(pointsOf(other))} stroke={tokens.line.hair2} strokeDasharray="2 5" />}
        <Path d={line} stroke={stroke} />
        {withDots && points.map(({ x, y }) => <Circle key={x} cx={x} cy={y} r={2} fill={stroke} />)}
        {withEndDot && <Circle cx={end.x} cy={end.y} r={END_DOT} fill={stroke} />}
      </Svg>
    </View>
  );
}
