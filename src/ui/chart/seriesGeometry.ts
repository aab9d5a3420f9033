import { meterPct, niceTicks, thinLabels } from './geometry';

// Charts of several series. A value that is null, or no number, is a gap.

type Series = readonly (number | null | undefined)[];
type Labeller = (value: number) => string;
interface Point {
  readonly x: number;
  readonly y: number;
}

const isGiven = (value: number | null | undefined): value is number => Number.isFinite(value);
const allOf = (series: readonly Series[]): number[] => series.flat().filter(isGiven);

const labelsAt = (labels: readonly string[], max: number, xOf: (at: number) => number) =>
  thinLabels(labels, max).flatMap((label, at) => (label ? [{ x: xOf(at), label }] : []));

interface LinesInput {
  labels: readonly string[];
  series: readonly Series[];
  w: number;
  h: number;
  tickLabel: Labeller;
}

export function multiLineGeometry({ labels, series, w, h, tickLabel }: LinesInput) {
  const [left, right, bottom] = [38, w - 10, h - 20];
  const ticks = niceTicks(allOf(series));
  const low = ticks[0] ?? 0;
  const span = (ticks.at(-1) ?? 0) - low || 1;
  const last = labels.length - 1;
  const xOf = (at: number) => left + (last > 0 ? at / last : 0.5) * (right - left);
  const yOf = (value: number) => bottom - ((value - low) / span) * (bottom - 10);

  function lineOf(values: Series): { readonly d: string; readonly end: Point | null } {
    const points = values.map((value, at) => (isGiven(value) ? { x: xOf(at), y: yOf(value) } : null));
    const steps = points.flatMap((point, at) =>
      point ? [`${points[at - 1] ? 'L' : 'M'}${point.x.toFixed(1)} ${point.y.toFixed(1)}`] : [],
    );
    return { d: steps.join(' '), end: points.findLast((point) => point !== null) ?? null };
  }
  return {
    w,
    h,
    left,
    right,
    grid: ticks.map((tick) => ({ y: yOf(tick), label: tickLabel(tick) })),
    xLabels: labelsAt(labels, 6, xOf),
    lines: series.map(lineOf),
  };
}

interface GroupedInput extends LinesInput {
  /** The label to highlight, where there is one series. */
  hi: number;
  valueLabel: Labeller;
}

export interface GroupedBar extends Point {
  readonly width: number;
  readonly height: number;
  readonly series: number;
  /** Empty where there is no room for it. */
  readonly value: string;
  readonly hi: boolean;
  readonly negative: boolean;
}

const MAX_VALUE_LABELS = 8;

/** Columns side by side under each label. Zero is always on the scale, and a negative value hangs from it. */
export function groupedColumnGeometry({ labels, series, w, h, hi, valueLabel, tickLabel }: GroupedInput) {
  const [left, right, bottom] = [34, w - 4, h - 20];
  const ticks = niceTicks(allOf(series), true);
  const low = Math.min(0, ticks[0] ?? 0);
  const span = Math.max(0, ticks.at(-1) ?? 0) - low || 1;
  const slot = (right - left) / Math.max(1, labels.length);
  const isSingle = series.length < 2;
  const group = slot * (isSingle ? 0.6 : 0.78);
  const share = group / Math.max(1, series.length);
  const yOf = (value: number) => bottom - ((value - low) / span) * (bottom - 14);
  const zero = yOf(0);

  const barsOf = (values: Series, at: number): GroupedBar[] =>
    values.flatMap((value, i) => {
      if (!isGiven(value)) return [];
      const y = yOf(value);
      return {
        x: left + i * slot + (slot - group) / 2 + at * share,
        y: Math.min(y, zero),
        width: Math.max(1, isSingle ? share : share - 1),
        height: Math.abs(y - zero),
        series: at,
        value: isSingle && labels.length <= MAX_VALUE_LABELS ? valueLabel(value) : '',
        hi: isSingle && i === hi,
        negative: value < 0,
      };
    });
  return {
    w,
    h,
    left,
    right,
    zero,
    grid: ticks.map((tick) => ({ y: yOf(tick), label: tickLabel(tick) })),
    bars: series.flatMap(barsOf),
    xLabels: labelsAt(labels, MAX_VALUE_LABELS, (at) => left + (at + 0.5) * slot),
  };
}

/** The baseline of a bar's value: above it, or below one that hangs. */
export const valueLabelY = ({ y, height, negative }: Pick<GroupedBar, 'y' | 'height' | 'negative'>): number =>
  negative ? y + height + 11 : y - 4;

/** For rows of bars: each value as a percentage of the largest of all series. */
export function barRowPcts(series: readonly Series[]): (number | null)[][] {
  const top = Math.max(0, ...allOf(series));
  return series.map((values) =>
    values.map((value) => (isGiven(value) ? meterPct(top > 0 ? (value / top) * 100 : 0) : null)),
  );
}
