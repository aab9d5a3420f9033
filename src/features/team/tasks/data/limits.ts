/** In characters. */
export const BODY_MAX = 2000;
export const NOTE_MAX = 1000;
/** Files of proof in one report. */
export const DONE_FILES_MAX = 5;
