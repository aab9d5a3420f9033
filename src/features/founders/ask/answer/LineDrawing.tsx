/*
 * Draws each series of a chart block as a line, with a ring at its end and its last figure beside
 * it. The geometry helper returns the lines in the order of the series, and that shared position
 * ties a path to its name, colour and values.
 */
import { Fragment, useMemo } from 'react';
import { Circle, Path } from 'react-native-svg';

import { multiLineGeometry } from '@/ui/chart/seriesGeometry';

import { Axes, ChartLabel } from '../../charts/Axes';
import { axisText, seriesColor } from '../copy/figures';
import type { BlockOf } from '../data/answer';
import { AXIS_SIZE } from './axisSize';

/** For the last value of each line, beside its end. */
const END_ROOM = 30;
/**
 * Shared by the line and the ring at its end, so that both look equally thick.
 */
const STROKE = 2.2;

export function LineDrawing({ block, w, h }: { block: BlockOf<'chart'>; w: number; h: number }) {
  const { labels, series, unit } = block;
  // The room for the end labels is taken off the width before the layout: of 330, the lines and
  // axes get 300.
  const geometry = useMemo(() => {
    const tickLabel = (tick: number) => axisText(tick, unit);
    return multiLineGeometry({ labels, series: series.map(({ values }) => values), w: w - END_ROOM, h, tickLabel });
  }, [labels, series, unit, w, h]);
  return (
    <>
      <Axes geometry={geometry} size={AXIS_SIZE} />
      {geometry.lines.map(({ d, end }, at) => {
        const own = series[at];
        if (!own) return null;
        const color = seriesColor(own, at);
        // Skips gaps at the end, so 4, 6, null gives 6. A series with nothing but nulls gives
        // undefined, which the typeof check below keeps from being drawn, while a last value of 0
        // still gets its label.
        const last = own.values.findLast((value) => value !== null);
        return (
          <Fragment key={own.name}>
            <Path d={d} fill="none" stroke={color} strokeWidth={STROKE} strokeLinejoin="round" strokeLinecap="round" />
            {end && <Circle cx={end.x} cy={end.y} r={3.4} fill="#FFFFFF" stroke={color} strokeWidth={STROKE} />}
            {end && typeof last === 'number' && (
              <ChartLabel
                x={end.x + 6}
                y={end.y + 4}
                text={axisText(last, unit)}
                anchor="start"
                size={AXIS_SIZE}
                color={color}
                weight="bold"
              />
            )}
          </Fragment>
        );
      })}
    </>
  );
}
