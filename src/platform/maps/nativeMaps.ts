import type { NativeMaps } from './port';

/** Null where there are none: this build has no map package and no key for one, and screens then tell places in words. */
export const nativeMaps: NativeMaps | null = null;
