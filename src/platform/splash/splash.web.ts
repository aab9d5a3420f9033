import type { Splash } from './port';

/** Browsers have no splash screen. */
export const splash: Splash = { keep: () => Promise.resolve(), hide: () => Promise.resolve() };
