import type { Updates } from './port';

export interface MemoryUpdates extends Updates {
  enabled: boolean;
  /** There is a newer bundle from now on. */
  publish(): void;
}

/** A service that has what a test publishes, or somebody at the browser's console. */
export function createUpdates(): MemoryUpdates {
  const listeners = new Set<() => void>();
  let isAvailable = false;
  let isPending = false;
  return {
    enabled: true,
    check: async () => ({ isAvailable }),
    async fetch() {
      isPending = isAvailable;
      for (const changed of listeners) changed();
      return { isNew: isAvailable };
    },
    isPending: () => isPending,
    subscribe(changed) {
      listeners.add(changed);
      return () => void listeners.delete(changed);
    },
    publish() {
      isAvailable = true;
    },
  };
}
