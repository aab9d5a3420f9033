import { useState } from 'react';

import type { PhotoSource } from './photoSources';

interface Walk {
  readonly key: string;
  readonly index: number;
  /** The headers that a source was refused with. */
  readonly refused: string | null;
}

/**
 * The first source that loads. One that failed is not tried again, unless it went out with another token: after a start
 * without a network the first photos are asked for before there is one.
 */
export function usePhotoFallback(sources: readonly PhotoSource[]): { src: PhotoSource | null; failed: () => void } {
  const key = sources.map(({ uri }) => uri).join('|');
  const access = JSON.stringify(sources.find(({ headers }) => headers)?.headers ?? null);
  const [kept, setWalk] = useState<Walk>({ key, index: 0, refused: null });

  let walk = kept;
  if (kept.key !== key || (kept.refused !== null && kept.refused !== access)) {
    walk = { key, index: 0, refused: null };
    setWalk(walk);
  }
  const { index, refused } = walk;
  const src = sources[index] ?? null;
  return { src, failed: () => setWalk({ key, index: index + 1, refused: src?.headers ? access : refused }) };
}
