import { useRef } from 'react';

import { clock } from '@/platform/clock/clock';

const DOUBLE_TAP_MS = 400;

/**
 * After a tap another button may stand in the same place: the second tap of a double tap would press that one. Whoever
 * moves buttons calls `moved`, and the new ones do nothing for a moment.
 */
export function useDoubleTap() {
  const at = useRef(Number.NEGATIVE_INFINITY);
  return {
    moved(): void {
      at.current = clock.now();
    },
    /** `within`: longer where nobody means to press so soon. */
    isSecond: (within = DOUBLE_TAP_MS): boolean => clock.now() - at.current < within,
  };
}
