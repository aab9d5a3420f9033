import { clock, type Clock } from '@/platform/clock/clock';

/**
 * The result of `work`, or of `late` once `ms` have passed: a value in its place, or an error that it throws. The work
 * itself goes on.
 */
export async function deadline<T, Late>(
  work: Promise<T>,
  ms: number,
  late: () => Late,
  { after }: Pick<Clock, 'after'> = clock,
): Promise<T | Late> {
  let cancel = () => {};
  const timer = new Promise<void>((resolve) => {
    cancel = after(ms, resolve);
  });
  try {
    return await Promise.race([work, timer.then(late)]);
  } finally {
    cancel();
  }
}
