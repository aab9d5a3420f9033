import { Fragment } from 'react';
import { Line, Text as SvgText } from 'react-native-svg';

import { stripIsolates } from '@/core/format/bidi';
import { detectScript, resolveFontFamily, type TextWeight } from '@/ui/text/fonts';

import { REPORT_COLORS } from '../kit/palette';

interface LabelProps {
  x: number;
  y: number;
  text: string;
  anchor?: 'start' | 'middle' | 'end';
  size?: number;
  color?: string;
  weight?: TextWeight;
}

/** A word in a drawing. It is placed by its anchor, so it needs no isolates, which some phones draw as boxes. */
export function ChartLabel({
  x,
  y,
  text,
  anchor = 'middle',
  size = 9.5,
  color = REPORT_COLORS.ink3,
  weight = 'regular',
}: LabelProps) {
  const plain = stripIsolates(text);
  const fontFamily = resolveFontFamily(detectScript(plain), weight);
  return (
    <SvgText x={x} y={y} textAnchor={anchor} fontSize={size} fontFamily={fontFamily} fill={color}>
      {plain}
    </SvgText>
  );
}

interface Props {
  geometry: {
    readonly h: number;
    readonly left: number;
    readonly right: number;
    readonly grid: readonly { readonly y: number; readonly label: string }[];
    readonly xLabels: readonly { readonly x: number; readonly label: string }[];
  };
  /** Between the tick labels and the plot. */
  gap?: number;
  size?: number;
}

/** Between the plot and the end of the drawing. */
const EDGE = 9;

/** The grid, what its lines stand for, and the labels below. */
export const Axes = ({ geometry: { h, left, right, grid, xLabels }, gap = 6, size }: Props) => (
  <>
    {grid.map(({ y, label }) => (
      <Fragment key={y}>
        <Line x1={left} x2={right} y1={y} y2={y} stroke="rgba(23,24,27,0.075)" strokeWidth={1} />
        <ChartLabel x={left - gap} y={y + 3.5} text={label} anchor="end" size={size} />
      </Fragment>
    ))}
    {xLabels.map(({ x, label }) => (
      // the last one would run over the edge
      <ChartLabel
        key={x}
        {...(x < right ? { x } : { x: x + EDGE, anchor: 'end' })}
        y={h - 5}
        text={label}
        size={size}
      />
    ))}
  </>
);
