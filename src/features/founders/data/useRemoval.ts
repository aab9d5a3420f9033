import { useState } from 'react';

import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { useWriteInTurn } from '@/core/feature/useWriteInTurn';
import { useT } from '@/core/lang/useT';

interface Options {
  readonly remove: (id: string) => OnlineWrite;
  /** Reads the list again. */
  readonly refresh: () => Promise<unknown>;
}

export interface Removal {
  /** To be left out of what the server last said: after a success for good, since the list may fail to be read. */
  readonly gone: ReadonlySet<string>;
  /** Why the last one was put back, and which it was. */
  readonly notice: string | null;
  readonly about: string | null;
  run(id: string): Promise<void>;
}

const NONE: ReadonlySet<string> = new Set();

/** The answer for one that somebody else was faster with: it stays out until the list says what became of it. */
export const OVERTAKEN = 'overtaken';

/**
 * Takes things out of a list at once. The answers in the cache stay as they came, so one that fails brings back no more
 * than itself.
 */
export function useRemoval({ remove, refresh }: Options): Removal {
  const t = useT();
  const { notice, send } = useWriteInTurn(() => t('founders.act_error'));
  const [gone, setGone] = useState(NONE);
  const [about, setAbout] = useState<string | null>(null);
  const putBack = (id: string) => setGone((all) => new Set([...all].filter((other) => other !== id)));

  async function run(id: string): Promise<void> {
    setGone((all) => new Set([...all, id]));
    const end = await send(remove(id));
    const isDone = end?.kind === 'done';
    if (!isDone) {
      setAbout(id);
      putBack(id);
    }
    await refresh().catch(() => undefined);
    if (isDone && end.answer === OVERTAKEN) putBack(id);
  }
  return { gone, notice, about, run };
}
