import { useState } from 'react';

import { clock } from '@/platform/clock/clock';

const DOUBLE_TAP_MS = 400;
/** Within this time nobody has read what has slid under the finger, so nobody means to decide on it. */
export const READING_MS = 900;

/** A clock that was set back meanwhile does not tell, and must not block a button until it has caught up. */
export function isWithin(ms: number, at: number): boolean {
  const since = clock.now() - at;
  return since >= 0 && since < ms;
}

/**
 * After a tap another button may stand in the same place: the second tap of a double tap would press that one. Whoever
 * moves buttons calls `moved`, and the new ones do nothing for a moment.
 */
export function useDoubleTap() {
  const [tap] = useState(() => {
    let at = Number.NEGATIVE_INFINITY;
    return {
      moved(): void {
        at = clock.now();
      },
      /** `within`: longer where nobody means to press so soon. */
      isSecond: (within = DOUBLE_TAP_MS): boolean => isWithin(within, at),
    };
  });
  return tap;
}
