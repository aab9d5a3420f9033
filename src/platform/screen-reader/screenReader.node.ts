import type { ScreenReader } from './port';

export interface MemoryScreenReader extends ScreenReader {
  readonly said: string[];
  turn(on: boolean): void;
}

/** Tests: a screen reader that they turn on and off. */
export function createScreenReader(on = false): MemoryScreenReader {
  const listeners = new Set<(on: boolean) => void>();
  const said: string[] = [];
  return {
    said,
    isOn: async () => on,
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    announce: (text) => void said.push(text),
    turn(to) {
      on = to;
      for (const listener of listeners) listener(to);
    },
  };
}

export const screenReader = createScreenReader();
