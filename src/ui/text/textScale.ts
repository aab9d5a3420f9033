/** No text grows beyond this size: a long Arabic word then still fits on a line of a narrow phone. */
const LARGEST = 30;
/** The same in a tile. */
const LARGEST_NARROW = 15.5;

/** How far a text follows the phone's text size: body text to 200 %, a display size hardly at all. */
export const scaleCap = (fontSize = 14, narrow = false): number =>
  Math.max(1, narrow ? Math.min(1.15, LARGEST_NARROW / fontSize) : Math.min(2, LARGEST / fontSize));

/** A text that is cut after some lines gets more of them as it grows. */
export const linesAt = (lines: number | undefined, scale: number): number | undefined =>
  lines && scale > 1.05 ? Math.ceil(lines * scale) : lines;
