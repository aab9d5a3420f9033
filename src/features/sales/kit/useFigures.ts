import { useMemo } from 'react';

import type { FigureMode } from '@/ui/read/UnitsValue';

import { useVendaroSession } from '../session/useVendaroSession';
import type { SalesViewer } from '../viewer';

export interface Figures {
  /** Dinars are to be shown. */
  readonly money: boolean;
  /** Null for those who have no choice. */
  readonly toggle: { readonly mode: FigureMode; readonly set: (mode: FigureMode) => void } | null;
}

/** Dinars or pieces: one choice for all sales screens. It is in no path, so switching asks the server nothing. */
export function useFigures({ money }: SalesViewer): Figures {
  const [{ mode }, store] = useVendaroSession();
  return useMemo(
    () => ({
      money: money && mode === 'value',
      toggle: money ? { mode, set: (next) => store.set({ mode: next }) } : null,
    }),
    [money, mode, store],
  );
}
