import type { AppStatePort, AppStatus } from './port';

/** Tests: an app state that they move by hand. */
export function createAppState(status: AppStatus = 'active'): AppStatePort & { move(to: AppStatus): void } {
  const listeners = new Set<(status: AppStatus) => void>();
  return {
    current: () => status,
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    move(to) {
      status = to;
      for (const listener of listeners) listener(to);
    },
  };
}

export const appState = createAppState();
