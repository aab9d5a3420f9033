import { createFiles } from './memoryFiles';

/** Tests: kept as long as the process. */
export const files = createFiles(new Map(), () => undefined);
