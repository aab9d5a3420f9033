/** x0, y0, x1, y1, … in the points of the pad, from its top left corner in both languages. */
export type Stroke = readonly number[];

export interface Drawing {
  readonly strokes: readonly Stroke[];
  readonly width: number;
  readonly height: number;
}

/** The line that an SVG draws for a stroke. A tap is a dot: a line without length would not show. */
export function strokePath(stroke: Stroke): string {
  const points: string[] = [];
  for (let at = 0; at + 1 < stroke.length; at += 2)
    points.push(`${(stroke[at] as number).toFixed(1)} ${(stroke[at + 1] as number).toFixed(1)}`);
  if (points.length === 0) return '';
  return points.length === 1 ? `M${points[0]} l0.1 0` : `M${points.join(' L')}`;
}
