import { useCallback, useEffect, useRef, useState } from 'react';

import { employeeTurn } from './perOwner';

export interface Send {
  readonly busy: boolean;
  /** What `work` gives. Null for a second tap, and for an answer that finds the screen gone or another employee. */
  run<Result>(work: () => Promise<Result>): Promise<Result | null>;
}

/** One change at a time, of those that the employee waits for. */
export function useSend(): Send {
  const [busy, setBusy] = useState(false);
  // two taps can come before the next render
  const isSending = useRef(false);
  const isMounted = useRef(true);
  useEffect(() => {
    isMounted.current = true;
    return () => void (isMounted.current = false);
  }, []);

  const run = useCallback(async <Result>(work: () => Promise<Result>): Promise<Result | null> => {
    if (isSending.current) return null;
    isSending.current = true;
    setBusy(true);
    const turn = employeeTurn();
    try {
      const result = await work();
      return isMounted.current && turn === employeeTurn() ? result : null;
    } finally {
      isSending.current = false;
      setBusy(false);
    }
  }, []);
  return { busy, run };
}
