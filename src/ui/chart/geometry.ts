/** Charts read left to right in Arabic too: their boxes carry this style. */
export const CHART_DIRECTION = { direction: 'ltr' } as const;
/** The narrowest fill of a meter that is above zero, in layout points. */
export const METER_MIN_FILL = 4;

interface Point {
  x: number;
  y: number;
}
interface GridLine {
  y: number;
  label: string;
}
interface AxisLabel {
  x: number;
  label: string;
}
interface Bar {
  x: number;
  y: number;
  width: number;
  height: number;
  label: string;
  value: string;
  hi: boolean;
}
type Labeller = (value: number) => string;

const MULTIPLES = [1, 2, 2.5, 5];
const MAX_TICKS = 50;

/** The first simple step that is not below `x`: 1, 2, 2.5 or 5 times a power of ten. */
function niceStep(x: number): number {
  if (!(x > 0)) return 1;
  const power = 10 ** Math.floor(Math.log10(x));
  return (MULTIPLES.find((multiple) => multiple * power >= x) ?? 10) * power;
}

const roundTick = (tick: number): number => Math.round(tick * 1000) / 1000;

export function niceTicks(values: readonly number[], fromZero = false): number[] {
  const finite = values.filter(Number.isFinite);
  if (finite.length === 0) return [0, 1];
  const [low, high] = widened(Math.min(...finite, ...(fromZero ? [0] : [])), Math.max(...finite), fromZero);
  const step = niceStep((high - low) / 2);
  const first = Math.floor(low / step) * step;
  const end = Math.ceil(high / step) * step + step / 1000;
  const ticks: number[] = [];
  // by index, since adding up stands still where the step is lost beside a huge value
  for (let i = 0; i < MAX_TICKS && first + i * step <= end; i++) ticks.push(roundTick(first + i * step));
  return ticks.length > 1 ? ticks : [first, first + step];
}

/** Flat data still needs room around its line. */
function widened(low: number, high: number, fromZero: boolean): [number, number] {
  if (high !== low) return [low, high];
  return [fromZero ? low : low - Math.abs(low) * 0.1, high === 0 ? 1 : high + Math.abs(high) * 0.1];
}

/** Blanks all but an even choice of the labels, so that they don't run into each other. */
export function thinLabels(labels: readonly string[], max = 6): string[] {
  if (labels.length <= max) return [...labels];
  const last = labels.length - 1;
  const every = Math.ceil(last / (max - 1));
  // the one before the last gives way when it is nearer than half a step
  return labels.map((label, i) => (i === last || (i % every === 0 && (last - i) * 2 > every) ? label : ''));
}

const at = (x: number, y: number): string => `${x.toFixed(1)} ${y.toFixed(1)}`;
/** The course of a line, with one decimal. */
export const pathText = (points: readonly Point[]): string =>
  points.map(({ x, y }, i) => (i === 0 ? 'M' : 'L') + at(x, y)).join(' ');

interface LineInput {
  labels: readonly string[];
  values: readonly number[];
  w?: number;
  h?: number;
  tickLabel?: Labeller;
}

/** A value that is no number leaves its place on the axis empty. */
export function lineGeometry({ labels, values, w = 320, h = 150, tickLabel = String }: LineInput) {
  const left = 34;
  const right = w - 10;
  const bottom = h - 20;
  const ticks = niceTicks(values);
  const lowest = ticks[0] ?? 0;
  const range = (ticks.at(-1) ?? 0) - lowest || 1;
  const count = values.length;
  const xOf = (i: number) => left + (count > 1 ? (i * (right - left)) / (count - 1) : (right - left) / 2);
  const yOf = (value: number) => bottom - ((value - lowest) / range) * (bottom - 10);

  const points = values.flatMap((value, i) => (Number.isFinite(value) ? [{ x: xOf(i), y: yOf(value) }] : []));
  const line = pathText(points);
  return {
    w,
    h,
    grid: ticks.map((tick): GridLine => ({ y: yOf(tick), label: tickLabel(tick) })),
    xLabels: thinLabels(labels).flatMap((label, i): AxisLabel[] => (label && i < count ? [{ x: xOf(i), label }] : [])),
    points,
    line,
    area: closed(line, points, bottom),
    left,
    right,
    bottom,
  };
}

function closed(line: string, points: readonly Point[], bottom: number): string {
  const first = points[0];
  const last = points.at(-1);
  return first && last ? `${line} L${at(last.x, bottom)} L${at(first.x, bottom)} Z` : '';
}

interface ColumnInput {
  labels: readonly string[];
  values: readonly number[];
  valueLabel?: Labeller;
  /** The bar to highlight. */
  hi?: number;
  w?: number;
  h?: number;
}

/** A value below zero, or none at all, stands as an empty bar on the baseline. */
export function columnGeometry({ labels, values, valueLabel = String, hi, w = 320, h = 120 }: ColumnInput) {
  const left = 28;
  const right = w - 4;
  const bottom = h - 20;
  const ticks = niceTicks(values, true);
  const top = ticks.at(-1) || 1;
  const slot = (right - left) / Math.max(1, labels.length);
  const yOf = (value: number) => bottom - (Math.max(0, value) / top) * (bottom - 14);

  const bars = values.map((value, i): Bar => {
    const known = Number.isFinite(value);
    const y = known ? yOf(value) : bottom;
    return {
      x: left + (i + 0.2) * slot,
      y,
      width: 0.6 * slot,
      height: bottom - y,
      label: labels[i] ?? '',
      value: known ? valueLabel(value) : '',
      hi: i === hi,
    };
  });
  return { w, h, grid: ticks.map((tick): GridLine => ({ y: yOf(tick), label: String(tick) })), bars, left, right };
}

/** The place of the first smallest value, or -1 where there is nothing to compare. */
export const lowestIndex = (values: readonly number[]): number =>
  values.length < 2 ? -1 : values.indexOf(Math.min(...values.filter(Number.isFinite)));

/** A line without axes, for beside a figure. Values that are no numbers are left out. */
export function sparkGeometry(values: readonly number[], w = 64, h = 24) {
  const finite = values.filter(Number.isFinite);
  if (finite.length < 2) return null;
  const min = Math.min(...finite);
  const range = Math.max(...finite) - min || 1;
  const points = finite.map((value, i) => ({
    x: 2 + (i * (w - 4)) / (finite.length - 1),
    y: h - 3 - ((value - min) / range) * (h - 6),
  }));
  const end = points.at(-1) as Point;
  const line = pathText(points);
  return { line, area: `${line} L${end.x.toFixed(1)} ${h} L2 ${h}Z`, end };
}

/** A share for a meter, kept within its track. */
export const meterPct = (x: number): number => (Number.isFinite(x) ? Math.min(100, Math.max(0, x)) : 0);
