import { useState } from 'react';

import { useAct } from '../data/useAct';

/** The small button at the end of a row. */
export function useRowAct(work: (id: string) => Promise<unknown>) {
  const { busy, error, run } = useAct();
  const [last, setLast] = useState('');
  return {
    error,
    isBusy: (id: string): boolean => busy && last === id,
    press(id: string): void {
      if (busy) return;
      setLast(id);
      void run(() => work(id));
    },
  };
}
