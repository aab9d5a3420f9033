import { clock, type Clock } from '@/platform/clock/clock';

/** A timer of more than 24 days would ring at once. */
const LONGEST_MS = 86_400_000;

/** One thing to do later. Asked for again before it is done, it is done once, at the earlier time. */
export function createAlarm(work: () => void, { now, after }: Pick<Clock, 'now' | 'after'> = clock) {
  let cancel: (() => void) | null = null;
  let at = 0;

  function clear(): void {
    cancel?.();
    cancel = null;
  }
  return {
    clear,
    set(ms: number): void {
      const next = now() + ms;
      // one that should have rung long ago belongs to a clock that has been put forward since
      if (cancel && at <= next && at >= now()) return;
      clear();
      at = next;
      cancel = after(Math.min(ms, LONGEST_MS), () => {
        cancel = null;
        work();
      });
    },
  };
}
