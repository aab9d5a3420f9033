interface Slotted {
  /** Its place on the axis, from 0. */
  readonly i: number;
}

/** The point nearest to a finger at `x`; of two equally near ones the earlier. */
export function scrubIndex(
  points: readonly Slotted[],
  slots: number,
  x: number,
  width: number,
  rtl: boolean,
): number | null {
  if (points.length === 0 || !(width > 0) || !(slots > 0)) return null;
  const share = Math.min(1, Math.max(0, x / width));
  const slot = (rtl ? 1 - share : share) * Math.max(1, slots - 1);
  const distance = ({ i }: Slotted) => Math.abs(i - slot);
  return points.reduce((best, point, at) => (distance(point) < distance(points[best] as Slotted) ? at : best), 0);
}

/** Where a tip begins that stands under bar `index` and stays inside the chart. */
export function tooltipStart(index: number, count: number, width: number, tipWidth: number): number {
  if (!(count > 0) || !(width > 0)) return 0;
  const centred = ((index + 0.5) / count) * width - tipWidth / 2;
  return Math.max(0, Math.min(centred, width - tipWidth));
}
