interface Span {
  y: number;
  h: number;
}

/** What stays free between a revealed input and the edges of the scroll view. */
export const REVEAL_GAP = 24;

/** How far to scroll so that the field is in view; positive moves the content up. */
export function revealDelta(view: Span, field: Span, gap = REVEAL_GAP): number {
  const top = view.y + gap;
  const bottom = view.y + view.h - gap;
  const fieldBottom = field.y + field.h;
  const tooTall = field.h + 2 * gap >= view.h;
  if (tooTall) return field.y - top;
  if (fieldBottom > bottom) return fieldBottom - bottom;
  return Math.min(0, field.y - top);
}
