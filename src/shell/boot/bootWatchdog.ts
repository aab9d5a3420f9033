import type { OneShot } from '@/core/nav/oneShot';

export const BOOT_DECISION_TIMEOUT_MS = 8000;

interface Ports {
  decided: OneShot;
  /** Returns the function that cancels the timer. */
  setTimer(ms: number, callback: () => void): () => void;
  signedIn(): boolean;
  forceLock(): void;
  breadcrumb(name: string): void;
}

/** Ends the wait for a start that hangs: somebody who is signed in has to unlock, everybody else signs in. */
export function createBootWatchdog({ decided, setTimer, signedIn, forceLock, breadcrumb }: Ports) {
  let isRunning = false;
  let hasTimedOut = false;

  function giveUp(): void {
    hasTimedOut = true;
    try {
      if (signedIn()) forceLock();
      breadcrumb('boot.decision_timeout');
    } finally {
      decided.fire();
    }
  }

  return {
    start(): void {
      if (isRunning || decided.fired()) return;
      isRunning = true;
      const cancel = setTimer(BOOT_DECISION_TIMEOUT_MS, () => {
        stopWaiting();
        giveUp();
      });
      const stopWaiting = decided.on(cancel);
    },
    timedOut: () => hasTimedOut,
  };
}
