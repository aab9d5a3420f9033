const BAGHDAD_MS = 3 * 60 * 60 * 1000;

/** The moment that is printed on a paper, in Baghdad's time: 2026-03-05T14:30:00. */
export const baghdadNow = (ms: number = Date.now()): string => new Date(ms + BAGHDAD_MS).toISOString().slice(0, 19);
