import { useRef, useState } from 'react';

/** One piece of work at a time: a second press before the button shows the first is ignored. */
export function useBusy() {
  const [busy, setBusy] = useState(false);
  const isRunning = useRef(false);

  async function run(work: () => Promise<void>): Promise<void> {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    try {
      await work();
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
  }
  return { busy, run };
}
