import { messageOf } from '@/core/report/errorText';

interface Emitter<Args extends unknown[]> {
  /** Returns the function that ends the subscription. */
  on(listener: (...args: Args) => void): () => void;
  /** One listener's failure does not reach the others, nor the caller. */
  emit(...args: Args): void;
}

export function createEmitter<Args extends unknown[] = []>(): Emitter<Args> {
  const listeners = new Set<(...args: Args) => void>();
  return {
    on(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    emit(...args) {
      const told = [...listeners]; // a listener may subscribe another one
      for (const listener of told) {
        try {
          listener(...args);
        } catch (error) {
          console.warn('[events] a listener failed:', messageOf(error));
        }
      }
    },
  };
}
