import type { KvStore } from '@/core/storage/memoryKv';
import { storage } from '@/core/storage/storage';

import { guideKnown } from './guideCatalogue';

/** The phone's own list, whoever is signed in. */
export const GUIDE_WATCHED_KEY = 'tarvo-guide-watched';

export function parseWatched(text: string | null | undefined): number[] {
  try {
    const list: unknown = JSON.parse(text || '[]');
    return Array.isArray(list) ? list.filter(guideKnown) : [];
  } catch {
    return [];
  }
}

/** The numbers of the videos that were watched. */
export function readWatched(kv: Pick<KvStore, 'getString'> = storage): number[] {
  try {
    return parseWatched(kv.getString(GUIDE_WATCHED_KEY));
  } catch {
    return [];
  }
}

export function markWatched(n: number, kv: Pick<KvStore, 'getString' | 'set'> = storage): void {
  const watched = readWatched(kv);
  if (!guideKnown(n) || watched.includes(n)) return;
  try {
    kv.set(GUIDE_WATCHED_KEY, JSON.stringify([...watched, n]));
  } catch {
    // a full disk must not stop a video
  }
}
