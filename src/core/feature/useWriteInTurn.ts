import { useCallback, useEffect, useRef } from 'react';

import { viewContext } from '@/core/format/viewContext';
import { clock } from '@/platform/clock/clock';

import type { Failure } from './failureOf';
import type { OnlineWrite, SendEnd } from './onlineWrite';
import { employeeTurn } from './perOwner';
import { noticeOf } from './sendWords';
import { useNotice } from './useNotice';
import { useWrite, type Write } from './useWrite';

/**
 * For rows and switches that are changed one after the other: no tap is lost, each waits for the one before, and a failure
 * is told until the next tap.
 */
export function useWriteInTurn(refusal?: (failure: Failure) => string | null): Write {
  const { busy, send: sendOne } = useWrite({ refusal, isComposer: true });
  const [notice, refuse] = useNotice();
  const last = useRef<Promise<unknown>>(Promise.resolve());
  const wordsFor = useRef(refusal);
  useEffect(() => {
    wordsFor.current = refusal;
  });
  const send = useCallback(
    async <Body extends object>(write: OnlineWrite<Body>): Promise<SendEnd | null> => {
      refuse(null);
      const turn = employeeTurn();
      const sending = last.current.then(() => (turn === employeeTurn() ? sendOne(write) : null));
      last.current = sending.catch(() => null); // one that breaks must not hold up the rest
      const end = await sending;
      const words = end && noticeOf(viewContext(clock.now()), end, wordsFor.current);
      if (end && words) refuse(words, end);
      return end;
    },
    [sendOne, refuse],
  );
  return { busy, notice, refuse, send };
}
