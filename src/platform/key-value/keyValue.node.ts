import { createKeyValue } from './store';

/** Tests: kept as long as the process. */
export const keyValue = createKeyValue(new Map<string, string>());
