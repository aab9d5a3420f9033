import { columnGeometry, lineGeometry } from '@/ui/chart/geometry';
import { groupedColumnGeometry, valueLabelY } from '@/ui/chart/seriesGeometry';

import { esc } from './html';
import { PDF_COLORS } from './reportPage';

const W = 520;
const H = 170;
const { red, grey, hair } = PDF_COLORS;

const at = (value: number): string => value.toFixed(1);

/** Charts read left to right in Arabic too. */
const chart = (shapes: readonly string[]): string =>
  `<div class="chart" dir="ltr"><svg viewBox="0 0 ${W} ${H}" width="100%">${shapes.join('')}</svg></div>`;

const gridLine = (from: number, to: number, y: number): string =>
  `<line x1="${at(from)}" y1="${at(y)}" x2="${at(to)}" y2="${at(y)}" stroke="${hair}"/>`;

const label = (look: 'ax' | 'bv', anchor: 'middle' | 'end', x: number, y: number, text: string): string =>
  `<text class="${look}" text-anchor="${anchor}" x="${at(x)}" y="${at(y)}">${esc(text)}</text>`;

/** Nothing for less than two values. The axis has room for five signs: give large amounts a short `tickLabel`. */
export function lineSvg(
  labels: readonly string[],
  values: readonly number[],
  colour: string,
  tickLabel?: (tick: number) => string,
): string {
  if (values.length < 2) return '';
  const { grid, xLabels, points, line, area, left, right } = lineGeometry({ labels, values, w: W, h: H, tickLabel });
  const stroke = `stroke="${esc(colour)}" stroke-width="2.2"`;
  const last = points.at(-1);
  return chart([
    ...grid.map(({ y, label: tick }) => gridLine(left, right, y) + label('ax', 'end', left - 6, y + 3.5, tick)),
    // the last one would run over the edge
    ...xLabels.map(({ x, label: text }) =>
      x < right ? label('ax', 'middle', x, H - 5, text) : label('ax', 'end', W, H - 5, text),
    ),
    `<path d="${area}" fill="${esc(colour)}" fill-opacity="0.09"/>`,
    `<path d="${line}" fill="none" ${stroke} stroke-linejoin="round" stroke-linecap="round"/>`,
    last ? `<circle cx="${at(last.x)}" cy="${at(last.y)}" r="3.6" fill="#fff" ${stroke}/>` : '',
  ]);
}

/** `hi` is the column to highlight. */
export function columnsSvg(
  labels: readonly string[],
  values: readonly number[],
  valueLabel?: (value: number) => string,
  hi = -1,
): string {
  if (values.length === 0) return '';
  const { grid, bars, left, right } = columnGeometry({ labels, values, valueLabel, hi, w: W, h: H });
  return chart([
    ...grid.map(({ y }) => gridLine(left, right, y)),
    ...bars.map(({ x, y, width, height, hi: isHigh, value, label: name }) => {
      const size = `x="${at(x)}" y="${at(y)}" width="${at(width)}" height="${at(Math.max(0, height))}"`;
      const middle = x + width / 2;
      return (
        `<rect ${size} rx="4" fill="${isHigh ? red : grey}"/>` +
        label('bv', 'middle', middle, y - 4, value) +
        label('ax', 'middle', middle, H - 5, name)
      );
    }),
  ]);
}

interface GroupedColumns {
  readonly labels: readonly string[];
  readonly series: readonly { readonly values: readonly (number | null)[]; readonly colour: string }[];
  /** The label to highlight, where there is one series; -1 for none. */
  readonly hi: number;
  /** Of ticks and columns: five signs at most. */
  readonly short: (value: number) => string;
}

/** Columns of several series side by side; negative ones hang from a line at zero. */
export function groupedColumnsSvg({ labels, series, hi, short }: GroupedColumns): string {
  const values = series.map((each) => each.values);
  const geometry = groupedColumnGeometry({
    labels,
    series: values,
    w: W,
    h: H,
    hi,
    valueLabel: short,
    tickLabel: short,
  });
  const { grid, bars, xLabels, left, right, zero } = geometry;
  const radius = series.length > 1 ? 2 : 4;
  const zeroLine = `<line x1="${at(left)}" y1="${at(zero)}" x2="${at(right)}" y2="${at(zero)}" stroke="${grey}"/>`;
  return chart([
    ...grid.map(({ y, label: tick }) => gridLine(left, right, y) + label('ax', 'end', left - 5, y + 3.5, tick)),
    bars.some(({ negative }) => negative) ? zeroLine : '',
    ...bars.map((bar) => {
      const { x, y, width, height, value } = bar;
      const fill = bar.hi ? red : esc(series[bar.series]?.colour);
      return (
        `<rect x="${at(x)}" y="${at(y)}" width="${at(width)}" height="${at(height)}" rx="${radius}" fill="${fill}"/>` +
        (value && label('bv', 'middle', x + width / 2, valueLabelY(bar), value))
      );
    }),
    ...xLabels.map(({ x, label: text }) => label('ax', 'middle', x, H - 5, text)),
  ]);
}
