export interface Point {
  readonly x: number;
  readonly y: number;
}

const text = ({ x, y }: Point): string => `${x},${y}`;

/** A curve through every point (Catmull-Rom), as an SVG path. Empty below two points. */
export function smoothPath(points: readonly Point[]): string {
  const [first] = points;
  if (!first || points.length < 2) return '';
  const curves = points.slice(1).map((to, i) => {
    const from = points[i] as Point;
    const before = points[i - 1] ?? from;
    const after = points[i + 2] ?? to;
    const out = { x: from.x + (to.x - before.x) / 6, y: from.y + (to.y - before.y) / 6 };
    const into = { x: to.x - (after.x - from.x) / 6, y: to.y - (after.y - from.y) / 6 };
    return ` C ${text(out)} ${text(into)} ${text(to)}`;
  });
  return `M ${text(first)}${curves.join('')}`;
}
