import { useState } from 'react';

interface Options {
  /** Sends it. A rejection puts the thing back. */
  readonly remove: (id: string) => Promise<void>;
  /** Reads the list again. */
  readonly refresh: () => Promise<unknown>;
  /** A refusal after which it stays out all the same, since somebody else was faster. */
  readonly isGone?: (error: unknown) => boolean;
}

export interface Removal {
  /** To be left out of what the server last said. */
  readonly gone: ReadonlySet<string>;
  /** Why the last one was put back. */
  readonly error: unknown;
  run(id: string): Promise<void>;
}

const NONE: ReadonlySet<string> = new Set();

/**
 * Takes things out of a list at once, and keeps them out until the list was read again. The answers in the cache stay as
 * they came, so one that fails brings back no more than itself.
 */
export function useRemoval({ remove, refresh, isGone = () => false }: Options): Removal {
  const [gone, setGone] = useState(NONE);
  const [error, setError] = useState<unknown>(null);
  const putBack = (id: string) => setGone((all) => new Set([...all].filter((other) => other !== id)));

  async function run(id: string): Promise<void> {
    setError(null);
    setGone((all) => new Set([...all, id]));
    try {
      await remove(id);
    } catch (failure) {
      setError(failure);
      if (!isGone(failure)) putBack(id);
    }
    await refresh().catch(() => undefined);
    putBack(id);
  }
  return { gone, error, run };
}
