import type { SocialPost } from '../../data/socialPost';

const POLL_DELAYS_MS = [2000, 3000, 5000, 8000, 13_000, 20_000];
const POLL_STEADY_MS = 30_000;
const POLL_CAP_MS = 180_000;

/** The wait before read number `n`, from 0; null once the waits would add up to more than the cap. */
export function pollDelay(n: number): number | null {
  const waits = Array.from({ length: n + 1 }, (_, at) => POLL_DELAYS_MS[at] ?? POLL_STEADY_MS);
  return waits.reduce((sum, wait) => sum + wait, 0) > POLL_CAP_MS ? null : (waits[n] ?? null);
}

export const isSettled = ({ status }: SocialPost): boolean => status !== 'publishing';

interface Options {
  setTimer(ms: number, work: () => void): () => void;
  /** "stop": the post cannot be read any more. Null or a rejection: nothing new. */
  read(): Promise<SocialPost | 'stop' | null>;
  onPost(post: SocialPost): void;
  onDone(reason: 'cap' | 'stopped' | 'settled'): void;
}

/** Gives the function that stops it. */
export function startPolling({ setTimer, read, onPost, onDone }: Options): () => void {
  let isRunning = true;
  let cancel: (() => void) | undefined;

  function tick(n: number): void {
    const wait = pollDelay(n);
    if (wait === null) onDone('cap');
    else cancel = setTimer(wait, () => void step(n));
  }
  async function step(n: number): Promise<void> {
    const found = await read().catch(() => null);
    if (!isRunning) return;
    if (found === 'stop') return onDone('stopped');
    if (found) onPost(found);
    if (found && isSettled(found)) onDone('settled');
    else tick(n + 1);
  }

  tick(0);
  return () => {
    isRunning = false;
    cancel?.();
  };
}
