/*
 * Maps a cached query onto the state that the body of a read screen draws from. Data outranks
 * failure: statusWithout decides the status just for a read that has no data.
 */
import { isWithdrawn } from '@/core/feature/failureOf';
import type { CachedRead } from '@/core/feature/useCachedRead';

import type { ReadFace } from './ReadBody';

/** A read of the query cache, as the bodies of read screens want it. */
export function readFaceOf(read: CachedRead<unknown>, online: boolean): ReadFace {
  const { data, failure, dimmed, isFetching, dataUpdatedAt, refetch } = read;
  // With data in hand and an offline failure, the status stays 'ready' and stale turns true.
  return {
    status: data === undefined ? statusWithout(failure) : 'ready',
    body: null,
    dimmed,
    stale: failure !== null,
    receivedAt: data === undefined ? null : new Date(dataUpdatedAt).toISOString(),
    refreshing: isFetching,
    online,
    refresh: () => void refetch(),
  };
}

function statusWithout(failure: CachedRead<unknown>['failure']): ReadFace['status'] {
  if (!failure) return 'loading';
  if (failure.kind === 'forbidden') return 'forbidden';
  if (isWithdrawn(failure)) return 'not_found';
  return failure.kind === 'offline' ? 'offline_empty' : 'error';
}
