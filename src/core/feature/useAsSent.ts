import { useCallback, useState } from 'react';

import type { OnlineWrite, SendEnd } from './onlineWrite';
import type { Write } from './useWrite';

/**
 * What a form checks its fields against, and the `send` that goes with it. While a try has no answer the data stays as it
 * was: a newer read may have that very thing in it ("2 of 5 left"), and the check would stop the press that finds out.
 */
export function useAsSent<Data>(data: Data, sendOne: Write['send']): readonly [Data, Write['send']] {
  const [sentFrom, setSentFrom] = useState<{ readonly data: Data } | null>(null);
  const shown = sentFrom ? sentFrom.data : data;
  const send = useCallback(
    async <Body extends object>(write: OnlineWrite<Body>): Promise<SendEnd | null> => {
      const end = await sendOne(write);
      if (end) setSentFrom(end.kind === 'unsure' ? { data: shown } : null);
      return end;
    },
    [sendOne, shown],
  );
  return [shown, send];
}
