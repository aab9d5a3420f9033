import { useCallback } from 'react';

import { haptics } from '@/platform/haptics/haptics';

/** Lets the hand feel how something went. */
export const useHaptic = (inert = false): ((kind: 'success' | 'warning') => void) =>
  useCallback(
    (kind) => {
      if (!inert) haptics.play(kind);
    },
    [inert],
  );
