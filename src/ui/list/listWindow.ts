/** Where a list stands, and which way it was going. */
export interface ListPlace {
  readonly y: number;
  /** From -1, well on the way up, to 1, well on the way down. */
  readonly lead: number;
}

/** What is mounted, in screens. Items that are not measured yet may be higher than thought, and three is the limit. */
const MOUNTED = 2.8;
/** What always stays on both sides of the part in view, in screens: enough for the start of a turn. */
const MARGIN = 0.2;

/** The lead changes with the way that was scrolled, so a turn never asks for a screen of items at once. */
export const movedTo = (y: number, from: ListPlace, screen: number): ListPlace => ({
  y,
  lead: Math.max(-1, Math.min(1, from.lead + (2 * (y - from.y)) / screen)),
});

export const sumOf = (heights: readonly number[]): number => heights.reduce((sum, height) => sum + height, 0);

/** How many of the items, from the first on, end within `room`. */
function fitting(heights: readonly number[], room: number): number {
  let left = room;
  const count = heights.findIndex((height) => (left -= height) < 0);
  return count < 0 ? heights.length : count;
}

/** The items to mount, `end` excluded: all that are in view, and around them as many as `screens` allows. */
export function listWindow(heights: readonly number[], place: ListPlace, screen: number, screens = MOUNTED) {
  // the list may have become shorter under the reader
  const y = Math.max(0, Math.min(place.y, sumOf(heights) - screen));
  const top = fitting(heights, y - MARGIN * screen);
  const foot = Math.min(heights.length, fitting(heights, y + (1 + MARGIN) * screen) + 1);
  const spareWith = (from: number) => screens * screen - sumOf(heights.slice(from, foot));
  const first = top - fitting(heights.slice(0, top).toReversed(), (spareWith(top) * (1 - place.lead)) / 2);
  return { first, end: foot + fitting(heights.slice(foot), spareWith(first)) };
}
