import type { Network, NetworkState } from './port';

const WIFI: NetworkState = { type: 'wifi', connected: true, reachable: true, expensive: false };

/** Tests: a network that they switch by hand. */
export function createNetwork(state = WIFI): Network & { change(to: Partial<NetworkState>): void } {
  const listeners = new Set<(state: NetworkState) => void>();
  return {
    refresh: async () => state,
    subscribe(listener) {
      listeners.add(listener);
      queueMicrotask(() => listeners.has(listener) && listener(state));
      return () => void listeners.delete(listener);
    },
    change(to) {
      state = { ...state, ...to };
      for (const listener of listeners) listener(state);
    },
  };
}

export const network = createNetwork();
