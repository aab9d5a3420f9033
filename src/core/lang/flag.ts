import { createEmitter } from '@/core/async/emitter';

interface Flag {
  get(): boolean;
  set(value: boolean): void;
  /** Told of changes only. Returns the function that ends the subscription. */
  subscribe(listener: () => void): () => void;
}

export function createFlag(): Flag {
  let current = false;
  const changed = createEmitter();
  return {
    get: () => current,
    set(value) {
      if (value === current) return;
      current = value;
      changed.emit();
    },
    subscribe: changed.on,
  };
}
