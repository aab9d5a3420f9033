import type { Direction } from './direction';

/** Tests: a layout that follows its flags when they call `restart`. Left-to-right at first, like react-native-web. */
export function createDirection(isRTL = false, deviceRTL = false): Direction & { restart(): void } {
  let next = isRTL;
  return {
    isRTL: () => isRTL,
    set({ forceRTL }) {
      next = forceRTL;
    },
    deviceRTL: () => deviceRTL,
    restart() {
      isRTL = next;
    },
  };
}

export const direction = createDirection();
