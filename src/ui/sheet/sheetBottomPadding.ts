const SHEET_MIN_BOTTOM = 44;
const SHEET_ABOVE_INSET = 10;

/** What a sheet keeps free under its content, `inset` being the system's own strip at the bottom of the screen. */
export const sheetBottomPadding = (inset: number): number =>
  Math.max(SHEET_MIN_BOTTOM, Math.max(0, inset) + SHEET_ABOVE_INSET);
