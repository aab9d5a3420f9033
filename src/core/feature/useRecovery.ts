import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { quietly } from '@/core/async/quietly';
import { connectivity } from '@/core/net/connectivity';
import { useIsOnline } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

export interface Recovery {
  /** What is there is missing or too old, and asking again may help. */
  readonly isDue: boolean;
  /** Somebody else has asked: the screen when it opened, or the employee. */
  readonly isBusy: boolean;
  /** Somebody looks at the page, and no lock stands before it. */
  readonly mayAsk: boolean;
  /** The read has its own rule for how often it is tried: only the return of the network starts it anew. */
  readonly countsTries?: boolean;
  /** Reads again without a sign of it. Until that has ended, nothing is asked again. */
  recover(): Promise<unknown>;
}

const AFTER_MS = [5000, 15_000, 45_000];
const LATER_MS = 60_000;

/** Reads again what has failed for a passing reason: when the network returns, and ever more seldom by itself. */
export function useRecovery({ isDue, isBusy: isAsked, mayAsk, countsTries = false, recover }: Recovery): void {
  const isOnline = useIsOnline();
  const [tries, setTries] = useState(0);
  const [isTrying, setTrying] = useState(false);
  const isBusy = isAsked || isTrying;
  if (tries > 0 && !isDue && !isBusy) setTries(0);

  const again = useEffectEvent(() => {
    if (!isDue || !mayAsk || isBusy) return;
    setTrying(true);
    void quietly(recover).then(() => setTrying(false));
  });
  const wasOnline = useRef(isOnline);
  useEffect(() => {
    // what was asked before the line broke may still fail, and the phone may still lie in a pocket
    if (isOnline && (isBusy || !mayAsk)) return;
    if (isOnline && !wasOnline.current) again();
    wasOnline.current = isOnline;
  }, [isOnline, isBusy, mayAsk]);

  const isWaiting = isDue && mayAsk && !isBusy && !(countsTries && isOnline);
  useEffect(() => {
    if (!isWaiting) return undefined;
    return clock.after(AFTER_MS[tries] ?? LATER_MS, () => {
      setTries(tries + 1);
      // two lost answers pass for a lost network, and nobody else would look whether it is there
      if (isOnline) again();
      else void connectivity.recheck();
    });
  }, [isWaiting, isOnline, tries]);
}
