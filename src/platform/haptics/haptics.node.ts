import type { Haptic, Haptics } from './port';

/** Tests: what was played. Each test empties the list first. */
export const played: Haptic[] = [];

export const haptics: Haptics = { play: (haptic) => void played.push(haptic) };
