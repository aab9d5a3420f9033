import type { Connections } from './port';

/** A browser looks after its connections itself. */
export const connections: Connections = { available: false, reset: () => undefined };
