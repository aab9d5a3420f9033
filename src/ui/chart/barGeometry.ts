/** The bar charts of cards, in layout points. */
export const BARS = {
  /** A row of bars with the strip of month names under it. */
  height: 120,
  gap: 10,
  maxWidth: 30,
  fill: 'rgba(31,110,140,0.28)',
  /** The last bar, from its top to its foot. */
  now: ['#4C9BBB', '#1F6E8C'],
  /** How much of the plot the tallest bar takes; the rest is for its label. */
  max: 0.8,
  axis: 20,
  label: 14,
  labelGap: 4,
  line: 2,
} as const;

export const BARS_PLOT = BARS.height - BARS.axis;
const SHORTEST = 3;

/** A bar that stands for anything at all can be seen. */
export const barHeight = (value: number, top: number, plot: number = BARS_PLOT * BARS.max): number =>
  top > 0 && value > 0 ? Math.max(SHORTEST, Math.round((plot * value) / top)) : 0;

interface BarPlace {
  bar: number;
  /** The middle of the target line. */
  line: number | null;
  labelBottom: number;
  labelTop: number;
}

/** Every length is measured up from the foot of the plot. */
export function barGeometry(value: number, target: number | null | undefined, top: number): BarPlace {
  const bar = barHeight(value, top);
  const line = target && target > 0 ? barHeight(target, top) : null;
  const labelBottom = Math.max(bar, line === null ? 0 : line + BARS.line / 2) + BARS.labelGap;
  return { bar, line, labelBottom, labelTop: labelBottom + BARS.label };
}

interface Charted {
  readonly value: number;
  readonly target?: number | null;
}

/** What the tallest bar or line of a chart stands for. */
export const chartTop = (items: readonly Charted[]): number =>
  items.reduce((top, { value, target }) => Math.max(top, value, target ?? 0), 0);

/** The width of a share in percent: a tiny one still shows. */
export const pairWidth = (share: number): number => (share > 0 ? Math.min(100, Math.max(2, share)) : 0);
