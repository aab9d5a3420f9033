import type { Network, NetworkState } from './port';

const read = (): NetworkState => ({
  type: navigator.onLine ? 'wifi' : 'none',
  connected: navigator.onLine,
  reachable: navigator.onLine,
  expensive: false,
});

export const network: Network = {
  refresh: async () => read(),
  subscribe(listener) {
    const tell = () => listener(read());
    queueMicrotask(tell);
    window.addEventListener('online', tell);
    window.addEventListener('offline', tell);
    return () => {
      window.removeEventListener('online', tell);
      window.removeEventListener('offline', tell);
    };
  },
};
