interface Size {
  readonly width: number;
  readonly height: number;
}

/** The size of a picture once its longer side is at most `longEdge`, or null when it is small enough. */
export function fitWithin({ width, height }: Size, longEdge: number): Size | null {
  const scale = longEdge / Math.max(width, height);
  if (scale >= 1) return null;
  return { width: Math.round(width * scale), height: Math.round(height * scale) };
}
