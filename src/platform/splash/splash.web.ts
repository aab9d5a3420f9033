import type { Splash } from './port';

/** Browsers have none. */
export const splash: Splash = { keep: () => Promise.resolve(), hide: () => Promise.resolve() };
