export interface OneShot {
  fire(): void;
  fired(): boolean;
  /** Runs `listener` once: at once when the signal has fired already. Returns the function that ends the wait. */
  on(listener: () => void): () => void;
  reset(): void;
}

/** A signal that fires once a process. */
export function oneShot(): OneShot {
  let hasFired = false;
  const listeners = new Set<() => void>();
  return {
    fire() {
      if (hasFired) return;
      hasFired = true;
      const waiting = [...listeners];
      for (const listener of waiting) {
        listeners.delete(listener);
        try {
          listener();
        } catch {
          // the others still wait for this signal
        }
      }
    },
    fired: () => hasFired,
    on(listener) {
      if (hasFired) {
        listener();
        return () => undefined;
      }
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    reset() {
      hasFired = false;
      listeners.clear();
    },
  };
}
