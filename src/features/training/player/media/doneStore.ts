import type { KvStore } from '@/core/storage/memoryKv';
import { storage } from '@/core/storage/storage';

const DONE = '1';
export const videoDoneKey = (lessonId: string, cardId: string): string => `training-video-done:${lessonId}:${cardId}`;
export const htmlDoneKey = (lessonId: string, cardId: string): string => `training-html-done:${lessonId}:${cardId}`;

/** Remembers on the phone which cards were finished, so that they hold nobody again. A broken store remembers nothing. */
export function createDoneStore(keyOf: typeof videoDoneKey, kv: Pick<KvStore, 'getString' | 'set'> = storage) {
  return {
    load(lessonId: string, cardIds: readonly string[]): string[] {
      try {
        return cardIds.filter((id) => kv.getString(keyOf(lessonId, id)) === DONE);
      } catch {
        return [];
      }
    },
    mark(lessonId: string, cardId: string): void {
      try {
        kv.set(keyOf(lessonId, cardId), DONE);
      } catch {
        // the card asks again next time
      }
    },
  };
}
