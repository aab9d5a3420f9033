import { useCallback, useState } from 'react';

import type { OnlineWrite } from '@/core/feature/onlineWrite';
import type { Write } from '@/core/feature/useWrite';

import { useFoundersWrite } from '../data/foundersWrite';

/** `busy`: a row's change is on its way, and no other row takes a press. */
export interface RowAct extends Pick<Write, 'busy' | 'notice'> {
  /** The row that the notice is about. */
  readonly about: string | null;
  press(id: string): void;
}

/** The small button at the end of a row. `write` is the same function at every render. */
export function useRowAct(write: (id: string) => OnlineWrite): RowAct {
  const { busy, notice, send } = useFoundersWrite();
  const [about, setAbout] = useState<string | null>(null);
  const press = useCallback((id: string) => void send(write(id)).then((end) => end && setAbout(id)), [send, write]);
  return { notice, about, busy, press };
}
