import { createFiles } from './memoryFiles';
import type { Files } from './port';

/** Ready when `loadHost` is done. */
export let files: Files;

export function setFiles(...store: Parameters<typeof createFiles>): void {
  files = createFiles(...store);
}
