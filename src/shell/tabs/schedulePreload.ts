/** Calls `then` once, now or later. Returns the function that ends the wait. */
export type Waiter = (then: () => void) => () => void;

/** Runs the task once all have come, one after the other. Returns the function that cancels it. */
export function schedulePreload(waiters: readonly Waiter[], task: () => void): () => void {
  let isCancelled = false;
  const stops: (() => void)[] = [];

  function next([waiter, ...later]: readonly Waiter[]): void {
    if (isCancelled) return;
    if (waiter) stops.push(waiter(() => next(later)));
    else task();
  }
  next(waiters);
  return () => {
    isCancelled = true;
    for (const stop of stops) stop();
  };
}
