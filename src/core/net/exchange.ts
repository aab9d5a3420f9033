import type { Clock } from '@/platform/clock/clock';

/** One request on its way. */
export interface Exchange {
  readonly signal: AbortSignal;
  /** Gives up; whoever waits gets `reason`. */
  cut(reason: Error): void;
  /** The result of `work`, unless `ms` pass before it or the exchange is cut. */
  within<T>(ms: number, work: Promise<T>, late: () => Error): Promise<T>;
}

export function startExchange({ after }: Pick<Clock, 'after'>): Exchange {
  const controller = new AbortController();
  let fail: (reason: Error) => void = () => undefined;
  // the phone does not always settle what was aborted, so nobody waits for it to do so
  const ended = new Promise<never>((_, reject) => {
    fail = reject;
  });
  ended.catch(() => undefined);

  function cut(reason: Error): void {
    fail(reason);
    controller.abort();
  }
  return {
    signal: controller.signal,
    cut,
    async within(ms, work, late) {
      const cancel = after(ms, () => cut(late()));
      try {
        return await Promise.race([ended, work]);
      } finally {
        cancel();
      }
    },
  };
}
