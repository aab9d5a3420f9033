import type { Point } from './splashGeometry';

export interface PulsePath {
  readonly d: string;
  readonly length: number;
}

/** Straight lines through the points as a vector path, and how long they are together. */
export function polyline(points: readonly Point[]): PulsePath {
  let length = 0;
  const d = points.map(([x, y], at) => {
    const before = points[at - 1];
    if (before) length += Math.hypot(x - before[0], y - before[1]);
    return `${before ? 'L' : 'M'}${x.toFixed(2)} ${y.toFixed(2)}`;
  });
  return { d: d.join(' '), length };
}
