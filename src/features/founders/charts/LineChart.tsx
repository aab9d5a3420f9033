/*
 * Draws one series as a line over a faint filled area, with a ring on its last point. ChartBox
 * hands over the width once it is measured, and Drawing passes it with the data to lineGeometry,
 * whose result feeds the axes, both paths and the ring.
 */
import { useMemo } from 'react';
import { Circle, Path } from 'react-native-svg';

import { formatNumber } from '@/core/format/numbers';
import { lineGeometry } from '@/ui/chart/geometry';

import { Axes } from './Axes';
import { ChartBox } from './ChartBox';

interface Props {
  labels: readonly string[];
  values: readonly number[];
  color: string;
  height?: number;
  label: string;
}

/**
 * Shared by the line and the ring at its end, so that both look equally thick.
 */
const STROKE = 2.2;
const tickLabel = (tick: number): string => formatNumber(tick, 'en');

/** One series over its labels. A single value is no line. */
export const LineChart = ({ height = 150, label, ...line }: Props) => (
  <ChartBox height={height} label={label}>
    {(width) => line.values.length > 1 && <Drawing {...line} w={width} h={height} />}
  </ChartBox>
);

function Drawing({
  labels,
  values,
  color,
  w,
  h,
}: Pick<Props, 'labels' | 'values' | 'color'> & { w: number; h: number }) {
  const geometry = useMemo(() => lineGeometry({ labels, values, w, h, tickLabel }), [labels, values, w, h]);
  // Undefined when the geometry has no points, hence the check before the ring is drawn.
  const last = geometry.points.at(-1);
  return (
    <>
      <Axes geometry={geometry} />
      <Path d={geometry.area} fill={color} fillOpacity={0.09} />
      <Path
        d={geometry.line}
        fill="none"
        stroke={color}
        strokeWidth={STROKE}
        strokeLinejoin="round"
        strokeLinecap="round"
      />
      {last && <Circle cx={last.x} cy={last.y} r={3.6} fill="#FFFFFF" stroke={color} strokeWidth={STROKE} />}
    </>
  );
}
