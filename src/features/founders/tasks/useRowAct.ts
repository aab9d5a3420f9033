import { useCallback, useState } from 'react';

import { useAct } from '../data/useAct';

export interface RowAct {
  readonly error: unknown;
  /** The row whose change is on its way. */
  readonly busy: string | null;
  press(id: string): void;
}

/** The small button at the end of a row. `work` is the same function at every render. */
export function useRowAct(work: (id: string) => Promise<unknown>): RowAct {
  const { busy, error, run } = useAct();
  const [last, setLast] = useState('');
  const press = useCallback(
    (id: string): void => {
      if (busy) return;
      setLast(id);
      void run(() => work(id));
    },
    [busy, run, work],
  );
  return { error, busy: busy ? last : null, press };
}
