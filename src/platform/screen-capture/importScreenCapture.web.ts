import type { ScreenCapture } from './port';

/** Browsers cannot hide a page from pictures. */
export const importScreenCapture = (): Promise<ScreenCapture | null> => Promise.resolve(null);
