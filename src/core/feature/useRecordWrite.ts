import { useCallback, useEffect, useEffectEvent, useState } from 'react';

import type { Failure } from './failureOf';
import type { OnlineWrite, SendEnd } from './onlineWrite';
import { useWrite, type Write } from './useWrite';

interface Options {
  readonly refusal?: (failure: Failure) => string | null;
  /** What the page shows of all that can be changed there. */
  readonly shown: unknown;
  /** The last send got no answer, and the page shows now that only the answer was lost. */
  readonly onMoved?: () => void;
}

/**
 * For buttons on the page of a record, which is read again after every write. No answer came, and what it shows has
 * changed since: only the answer was lost, and nothing is left to be found out.
 */
export function useRecordWrite({ refusal, shown, onMoved }: Options): Write {
  const { send: sendOne, refuse: say, notice, ...write } = useWrite({ refusal });
  const [doubt, setDoubt] = useState<{ readonly sent: string; readonly shown: string } | null>(null);
  const now = JSON.stringify(shown) ?? '';
  const hasMoved = doubt !== null && doubt.shown !== now;
  const tell = useEffectEvent(() => onMoved?.());
  useEffect(() => {
    if (hasMoved) tell();
  }, [hasMoved]);
  const refuse = useCallback(
    (words: string | null) => {
      if (hasMoved) setDoubt(null); // or nobody would see the form's own complaint
      say(words);
    },
    [say, hasMoved],
  );
  const send = useCallback(
    async <Body extends object>(one: OnlineWrite<Body>): Promise<SendEnd | null> => {
      let end = await sendOne(one);
      const sent = JSON.stringify([one.method, one.path, one.body]);
      // pressed again as it was, what has counted is refused: the page is about to show it
      const isRepeated = doubt?.sent === sent && doubt.shown === now;
      if (isRepeated && end?.kind === 'refused' && end.failure.kind === 'conflict')
        end = { kind: 'unsure', failure: end.failure };
      setDoubt(end?.kind === 'unsure' ? { sent, shown: now } : null);
      return end;
    },
    [sendOne, now, doubt],
  );
  return { ...write, refuse, send, notice: hasMoved ? null : notice };
}
