/*
 * Draws a chart block as grouped columns inside an SVG of the given size. The geometry helper lays
 * out bars and axes from the bare values, and each bar it returns carries the index of its series,
 * which leads back to the block for name and colour. A highlighted bar turns red, whatever its
 * series.
 */
import { Fragment, useMemo } from 'react';
import { Line, Rect } from 'react-native-svg';

import { groupedColumnGeometry, valueLabelY } from '@/ui/chart/seriesGeometry';

import { Axes, ChartLabel } from '../../charts/Axes';
import { REPORT_COLORS } from '../../kit/palette';
import { axisText, seriesColor } from '../copy/figures';
import type { BlockOf } from '../data/answer';
import { AXIS_SIZE } from './axisSize';

export function ColumnDrawing({ block, w, h }: { block: BlockOf<'chart'>; w: number; h: number }) {
  const { labels, series, unit, highlight_index: hi } = block;
  // Laid out again when the data or the size changes. Without a highlight -1 is passed, which is
  // no index of a label. Ticks and bar values share one wording, so they round alike.
  const geometry = useMemo(() => {
    const short = (value: number) => axisText(value, unit);
    const values = series.map((each) => each.values);
    return groupedColumnGeometry({ labels, series: values, w, h, hi: hi ?? -1, valueLabel: short, tickLabel: short });
  }, [labels, series, unit, hi, w, h]);
  // The line at zero gets a stroke of its own once a bar goes below it.
  const { bars, left, right, zero } = geometry;
  return (
    <>
      <Axes geometry={geometry} gap={5} size={AXIS_SIZE} />
      {bars.some(({ negative }) => negative) && (
        <Line x1={left} x2={right} y1={zero} y2={zero} stroke={REPORT_COLORS.ink3} strokeWidth={1} />
      )}
      {bars.map((bar) => {
        // The index comes from the geometry, so it is checked before name and colour are read from
        // the series.
        const own = series[bar.series];
        if (!own) return null;
        return (
          <Fragment key={`${own.name} ${bar.x}`}>
            <Rect
              x={bar.x}
              y={bar.y}
              width={bar.width}
              height={bar.height}
              rx={series.length > 1 ? 2 : 4}
              fill={bar.hi ? REPORT_COLORS.red : seriesColor(own, bar.series)}
            />
            {bar.value !== '' && (
              <ChartLabel
                x={bar.x + bar.width / 2}
                y={valueLabelY(bar)}
                text={bar.value}
                size={AXIS_SIZE}
                color={REPORT_COLORS.ink}
                weight="bold"
              />
            )}
          </Fragment>
        );
      })}
    </>
  );
}
