import type { NativeMaps } from './port';

/** Browsers and tests have no maps of the phone; screens then tell places in words. */
export const getNativeMaps = (): NativeMaps | null => null;
