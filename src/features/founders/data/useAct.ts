import { useCallback, useState } from 'react';

import { useSend } from '@/core/feature/useSend';

import { refreshBoard } from './get';

export interface Act {
  readonly busy: boolean;
  /** Why the last change failed; null once the next one is on its way. */
  readonly error: unknown;
  /** What `work` gives; null when it failed, and for a second tap. */
  run<Result>(work: () => Promise<Result>): Promise<Result | null>;
  clear(): void;
}

/** A change of an alert, a task or a reminder: one at a time, and whatever comes of it, the board is read again. */
export function useAct(): Act {
  const { busy, run: send } = useSend();
  const [error, setError] = useState<unknown>(null);
  const clear = useCallback(() => setError(null), []);
  const run = useCallback(
    <Result>(work: () => Promise<Result>): Promise<Result | null> =>
      send(async () => {
        setError(null);
        try {
          return await work();
        } catch (failure) {
          setError(failure);
          return null;
        } finally {
          refreshBoard();
        }
      }),
    [send],
  );
  return { busy, error, run, clear };
}
