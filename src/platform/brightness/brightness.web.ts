import type { Brightness } from './port';

/** A page cannot light up the screen. */
export const brightness: Brightness = { raise: async () => undefined, restore: async () => undefined };
