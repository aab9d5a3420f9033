/** Runs tasks one at a time, in the order in which they came. A task that fails does not hold up the next one. */
export function createFifo(): <T>(task: () => T | Promise<T>) => Promise<T> {
  let last: Promise<unknown> = Promise.resolve();
  return (task) => {
    const run = last.then(task);
    last = run.catch(() => undefined);
    return run;
  };
}
