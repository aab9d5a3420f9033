import { createSecureStore } from './memorySecureStore';

/** Tests: kept as long as the process. */
export const secureStore = createSecureStore(new Map<string, string>());
