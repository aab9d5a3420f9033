/*
 * Draws a column chart with the value above each column and its label below. ChartBox supplies the
 * measured width, Drawing turns it into bars through columnGeometry, and the shared Axes get the
 * geometry with its x labels emptied, because each column writes its own label here.
 */
import { Fragment, useMemo } from 'react';
import { Rect } from 'react-native-svg';

import { formatNumber } from '@/core/format/numbers';
import { columnGeometry } from '@/ui/chart/geometry';

import { REPORT_COLORS } from '../kit/palette';
import { Axes, ChartLabel } from './Axes';
import { ChartBox } from './ChartBox';

interface Props {
  labels: readonly string[];
  values: readonly number[];
  /** The column to highlight; -1 for none. */
  hi?: number;
  height?: number;
  label: string;
}

const valueLabel = (value: number): string => formatNumber(value, 'en');

/**
 * Without values the box still keeps its height, so the layout around it does not jump.
 */
export const ColumnChart = ({ hi = -1, height = 120, label, ...columns }: Props) => (
  <ChartBox height={height} label={label}>
    {(width) => columns.values.length > 0 && <Drawing {...columns} hi={hi} w={width} h={height} />}
  </ChartBox>
);

interface DrawingProps extends Pick<Props, 'labels' | 'values'> {
  hi: number;
  w: number;
  h: number;
}

function Drawing({ labels, values, hi, w, h }: DrawingProps) {
  // The memo compares labels and values by identity, so a caller that builds new arrays on each
  // render has the geometry worked out again.
  const geometry = useMemo(() => columnGeometry({ labels, values, valueLabel, hi, w, h }), [labels, values, hi, w, h]);
  return (
    <>
      <Axes geometry={{ ...geometry, xLabels: [] }} gap={5} />
      {geometry.bars.map(({ x, y, width, height, hi: isHigh, value, label }) => (
        <Fragment key={x}>
          <Rect x={x} y={y} width={width} height={Math.max(0, height)} rx={4} fill={isHigh ? red : ink} />
          <ChartLabel x={x + width / 2} y={y - 4} text={value} color={ink} weight="bold" />
          <ChartLabel x={x + width / 2} y={h - 5} text={label} />
        </Fragment>
      ))}
    </>
  );
}

const { red, ink } = REPORT_COLORS;
