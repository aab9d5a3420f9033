import { useEffect, useReducer } from 'react';

import { clock } from '@/platform/clock/clock';

import { useInView } from './useInView';

const MINUTE_MS = 60_000;

/** A page that lies open grows old, and its greeting and "yesterday" with it, without anything else happening. */
export function useEveryMinute(): void {
  const isInView = useInView();
  const [, tick] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    if (!isInView) return undefined;
    let stop = clock.after(MINUTE_MS, function again() {
      tick();
      stop = clock.after(MINUTE_MS, again);
    });
    return () => stop();
  }, [isInView]);
}
