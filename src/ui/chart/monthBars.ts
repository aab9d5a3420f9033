import { barHeight } from './barGeometry';
import { GAUGE } from './chartColors';

/** The month charts of the sales analysis, in layout points. */
export const BI_BARS = {
  height: 188,
  /** The strip of month names. */
  axis: 24,
  maxWidth: 46,
  /** The bar's share of its column; last year's bar looks out behind it. */
  barRatio: 0.62,
  label: 14,
  tick: 2,
  tickOverhang: 3,
  fill: '#A9C7D3',
  hit: ['#4FB183', '#1E7A50'],
  now: GAUGE.red,
  ly: '#E9E2D7',
  /** Stripe and ground of a month that is still to come. */
  ghost: ['#DDD5C9', '#F6F2EC'],
} as const;

export const BI_PLOT = BI_BARS.height - BI_BARS.axis;
const LABEL_GAP = 5;
/** As high as a bar may be, under its label and its target. */
const TALLEST = BI_PLOT - BI_BARS.label - LABEL_GAP - BI_BARS.tick;

/** Which figures of a month are cut short. */
interface Clip {
  readonly v: boolean;
  readonly t: boolean;
  readonly ly: boolean;
}

export interface MonthPlace {
  /** 0 is no bar. */
  bar: number;
  /** The middle of the target's mark. */
  tick: number | null;
  ly: number | null;
  labelBottom: number;
  clipped: boolean;
  lyClipped: boolean;
}

/** Every length is measured up from the foot of the plot. */
export function biBarGeometry(
  value: number | null,
  target: number | null,
  ly: number | null,
  top: number,
  clip: Clip,
): MonthPlace {
  const heightOf = (figure: number | null, cut: boolean) => {
    if (!figure || !(figure > 0)) return null;
    return cut ? TALLEST : barHeight(figure, top, TALLEST);
  };
  const bar = heightOf(value, clip.v) ?? 0;
  const tick = heightOf(target, clip.t);
  return {
    bar,
    tick,
    ly: heightOf(ly, clip.ly),
    labelBottom: Math.max(bar, tick === null ? 0 : tick + BI_BARS.tick / 2 + 1) + LABEL_GAP,
    clipped: clip.v && bar > 0,
    lyClipped: clip.ly,
  };
}

interface MonthFigures {
  readonly value: number;
  readonly target: number | null;
  readonly ly: number | null;
}

/** One figure so far above the next that it would press all others flat. */
const OUTLIER = 2.5;

/**
 * What the tallest bar stands for, and the figures that go beyond it ("v:3" is the value of bar 3, "t:" a target, "ly:"
 * last year). A single tender or a wrong entry must not hide how the other months went.
 */
export function biScale(bars: readonly MonthFigures[]): { top: number; clipped: ReadonlySet<string> } {
  const figures = bars
    .flatMap(({ value, target, ly }, i) => [
      { id: `v:${i}`, size: value },
      { id: `t:${i}`, size: target ?? 0 },
      { id: `ly:${i}`, size: ly ?? 0 },
    ])
    .filter(({ size }) => size > 0)
    .toSorted((a, b) => b.size - a.size);
  const sizeAt = (i: number) => figures[i]?.size ?? 0;
  // at most a quarter of the figures: with more of them it is the others that are small
  for (let count = Math.floor(figures.length / 4); count > 0; count--) {
    const next = sizeAt(count);
    if (sizeAt(count - 1) <= next * OUTLIER) continue;
    return { top: next * 1.25, clipped: new Set(figures.slice(0, count).map(({ id }) => id)) };
  }
  return { top: sizeAt(0), clipped: new Set() };
}

/** Where the figures of each month stand, all on one scale. */
export function biPlaces(bars: readonly MonthFigures[]): MonthPlace[] {
  const { top, clipped } = biScale(bars);
  return bars.map(({ value, target, ly }, i) =>
    biBarGeometry(value, target, ly, top, {
      v: clipped.has(`v:${i}`),
      t: clipped.has(`t:${i}`),
      ly: clipped.has(`ly:${i}`),
    }),
  );
}
