import type { HardwareBack } from './port';

export interface MemoryHardwareBack extends HardwareBack {
  press(): void;
  /** How often the app was left. */
  readonly exits: number;
}

/** A button that a test presses, or somebody at the browser's console. */
export function createHardwareBack(): MemoryHardwareBack {
  const listeners: (() => boolean)[] = [];
  let exits = 0;
  const leaveApp = () => void exits++;
  return {
    get exits() {
      return exits;
    },
    onPress(listener) {
      listeners.unshift(listener);
      return () => void listeners.splice(listeners.indexOf(listener), 1);
    },
    leaveApp,
    press() {
      if (![...listeners].some((listener) => listener())) leaveApp();
    },
  };
}
