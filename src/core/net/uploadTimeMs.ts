const LEAST_MS = 120_000;
/** The slowest line on which an upload is still worth waiting for. */
const SLOWEST_BYTES_PER_MS = 8;

/** How long a file of this size may take to go up. */
export const uploadTimeMs = (bytes: number): number => Math.max(LEAST_MS, bytes / SLOWEST_BYTES_PER_MS);
