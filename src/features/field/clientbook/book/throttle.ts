/** One run at a time, and an unforced one at most every `gapMs`, whether the last has failed or not. */
export function createThrottle(gapMs: number, now: () => number) {
  let attemptedAt = -Infinity;
  let running: Promise<boolean> | null = null;
  // a clock that was set back must not hold the next run up for hours
  const isRecent = (at: number) => Math.abs(now() - at) < gapMs;

  /** `doneAt`: when an earlier process last did the work. */
  return (work: () => Promise<boolean>, { force = false, doneAt = -Infinity } = {}): Promise<boolean> => {
    if (running) return running;
    if (!force && (isRecent(attemptedAt) || isRecent(doneAt))) return Promise.resolve(false);
    attemptedAt = now();
    running = work().finally(() => (running = null));
    return running;
  };
}
