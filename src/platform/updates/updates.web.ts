import { createUpdates, type MemoryUpdates } from './memoryUpdates';

declare global {
  interface Window {
    /** For development: `tarvoUpdates.publish(); tarvoUpdates.fetch()`. */
    tarvoUpdates?: MemoryUpdates;
  }
}

export const updates = createUpdates();
window.tarvoUpdates = updates;
