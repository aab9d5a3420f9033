import { useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import { haptics } from '@/platform/haptics/haptics';

export interface Save {
  readonly busy: boolean;
  /** Of the last try; null when that worked. */
  readonly error: unknown;
  readonly run: <Result>(work: () => Promise<Result>, then?: (result: Result) => void) => void;
}

/** The button of a sheet or a card: one write at a time, a buzz when it has worked, and its error for an `Err`. */
export function useSave(): Save {
  const send = useSend();
  const [error, setError] = useState<unknown>(null);
  async function run<Result>(work: () => Promise<Result>, then?: (result: Result) => void): Promise<void> {
    const end = await send.run(async () => {
      setError(null);
      try {
        return { result: await work() };
      } catch (failure) {
        setError(failure ?? new Error('unknown'));
        return null;
      }
    });
    if (!end) return;
    haptics.play('success');
    then?.(end.result);
  }
  return { busy: send.busy, error, run: (work, then) => void run(work, then) };
}
