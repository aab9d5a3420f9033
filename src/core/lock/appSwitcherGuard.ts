import { createFifo } from '@/core/async/fifo';

import { loadScreenCapture } from './screenCapture';

interface Protection {
  enable(): Promise<void>;
  disable(): Promise<void>;
}

/** Keeps a protection on for as long as anybody holds it. */
export function createAppSwitcherGuard({ enable, disable }: Protection) {
  const holders = new Set<string>();
  const inTurn = createFifo();
  let settled: Promise<void> = Promise.resolve();

  function queue(call: () => Promise<void>): void {
    settled = inTurn(call).catch(() => undefined); // not every phone can do it
  }
  return {
    /** A holder counts once, however often it asks. Resolves when the phone has done what was asked so far. */
    acquire(holder: string): Promise<void> {
      const isFirst = holders.size === 0;
      holders.add(holder);
      if (isFirst) queue(enable);
      return settled;
    },
    release(holder: string): Promise<void> {
      if (holders.delete(holder) && holders.size === 0) queue(disable);
      return settled;
    },
    holders: (): readonly string[] => [...holders],
    settled: (): Promise<void> => settled,
  };
}

const BLUR = 0.5;

/** Blurs the app in the list of open apps. */
export const appSwitcherGuard = createAppSwitcherGuard({
  enable: async () => (await loadScreenCapture())?.blurInSwitcher(BLUR),
  disable: async () => (await loadScreenCapture())?.showInSwitcher(),
});
