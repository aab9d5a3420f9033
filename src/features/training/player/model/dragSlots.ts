// Run on the UI thread, while the finger moves.

/** 0 for a row that has gone. */
export function placeIn(order: readonly string[], id: string): number {
  'worklet';
  return Math.max(0, order.indexOf(id));
}

/** Where a dragged row is drawn, and the order that the others make room for. `pitch`: from one row's top to the next. */
export function draggedTo(order: readonly string[], id: string, top: number, pitch: number) {
  'worklet';
  const y = Math.max(0, Math.min((order.length - 1) * pitch, top));
  const to = Math.round(y / pitch);
  if (to === placeIn(order, id)) return { y, order };
  const next = order.filter((other) => other !== id);
  next.splice(to, 0, id);
  return { y, order: next };
}
