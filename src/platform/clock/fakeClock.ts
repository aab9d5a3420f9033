import type { Clock } from './clock';

/** Tests: time that stands still until they move it. */
export function createFakeClock(start = Date.UTC(2026, 3, 5, 6)): Clock & { advance(ms: number): Promise<void> } {
  let now = start;
  let order = 0;
  const timers = new Map<number, { at: number; every?: number; work: () => void }>();
  const add = (ms: number, work: () => void, every?: number) => {
    const id = order++;
    timers.set(id, { at: now + ms, work, ...(every === undefined ? {} : { every }) });
    return () => void timers.delete(id);
  };
  /** Lets everything run that waits for nothing but its turn. */
  const settle = () => new Promise<void>((resolve) => setImmediate(resolve));
  return {
    now: () => now,
    after: (ms, work) => add(ms, work),
    every: (ms, work) => add(ms, work, ms),
    async advance(ms) {
      const end = now + ms;
      await settle();
      for (;;) {
        const next = [...timers].toSorted(([a, x], [b, y]) => x.at - y.at || a - b)[0];
        if (!next || next[1].at > end) break;
        const [id, timer] = next;
        now = Math.max(now, timer.at);
        if (timer.every === undefined) timers.delete(id);
        else timer.at += timer.every;
        timer.work();
        await settle();
      }
      now = end;
    },
  };
}
