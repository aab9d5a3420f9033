import { useCallback, useState } from 'react';

import type { Failure } from './failureOf';
import type { OnlineWrite, SendEnd } from './onlineWrite';
import { useWrite, type Write } from './useWrite';

interface Options {
  readonly refusal?: (failure: Failure) => string | null;
  /** What the page shows of all that can be changed there. */
  readonly shown: unknown;
}

/**
 * For buttons on the page of a record, which is read again after every write. No answer came, and what it shows has
 * changed since: only the answer was lost, and nothing is left to be found out.
 */
export function useRecordWrite({ refusal, shown }: Options): Write {
  const { send: sendOne, notice, ...write } = useWrite({ refusal });
  const [doubt, setDoubt] = useState<string | null>(null);
  const now = JSON.stringify(shown) ?? '';
  const send = useCallback(
    async <Body extends object>(one: OnlineWrite<Body>): Promise<SendEnd | null> => {
      const end = await sendOne(one);
      setDoubt(end?.kind === 'unsure' ? now : null);
      return end;
    },
    [sendOne, now],
  );
  return { ...write, send, notice: doubt === null || doubt === now ? notice : null };
}
