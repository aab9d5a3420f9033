import type { Haptics } from './port';

export const haptics: Haptics = { play: () => undefined };
