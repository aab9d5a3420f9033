import { useCallback, useEffect, useState } from 'react';

import { clock } from '@/platform/clock/clock';

import { useInView } from './useInView';
import { useNav } from './useNav';

/**
 * Gives the function that leaves the screen a moment later, when its "saved" has been seen. Only from that screen: not
 * after the employee has left it, nor while another one or the lock lies on top.
 */
export function useLeaveAfter(ms: number, home?: string): () => void {
  const { back } = useNav(false, home);
  const isInView = useInView();
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    if (!isDue || !isInView) return undefined;
    return clock.after(ms, () => {
      setIsDue(false);
      back();
    });
  }, [isDue, isInView, ms, back]);
  return useCallback(() => setIsDue(true), []);
}
