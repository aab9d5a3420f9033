import type { CachedRead } from '@/core/feature/useCachedRead';

import { BoardSkeleton } from './BoardSkeleton';
import { block, type FlatFrameItem } from './flatItems';
import { LoadError } from './LoadError';

/** The states of a read in a flat frame. A refresh that failed is told above the data, which stays. */
export function readItems<Data>(
  { data, error, isPending, refetch }: CachedRead<Data>,
  failed: string,
  draw: (data: Data) => readonly FlatFrameItem[],
): FlatFrameItem[] {
  return [
    ...(error
      ? [block('error', () => <LoadError error={error} failed={failed} onRetry={() => void refetch()} />)]
      : []),
    ...(isPending ? [block('skeleton', () => <BoardSkeleton />)] : []),
    ...(data === undefined ? [] : draw(data)),
  ];
}
