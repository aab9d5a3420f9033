import { useCallback, useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';

import { failureOf, mayPass } from '@/core/feature/failureOf';
import { useJoinPage } from '@/core/feature/pageReads';
import { useIsLookedAt } from '@/core/feature/useInView';
import { useIsLocked } from '@/core/feature/useIsLocked';
import { useSyncStore } from '@/core/sync/syncStore';

import { usePoSession } from './session';

export interface PoRead<Data> {
  readonly state: 'loading' | 'ready' | 'error';
  readonly data: Data | null;
  /** Only while there is nothing to show: behind data a failure is silent. */
  readonly error: unknown;
  readonly refresh: () => void;
}

interface Options {
  readonly enabled?: boolean;
  readonly freshMs?: number;
}

/** What the memo holds under the key, at once; it is asked for again when it is old or stale and somebody looks. */
export function usePoRead<Data>(
  load: () => Promise<Data>,
  key: string,
  { enabled = true, freshMs }: Options = {},
): PoRead<Data> {
  const { memo } = usePoSession();
  const entryOf = useCallback(() => memo.get<Data>(key), [memo, key]);
  const { value, at, failure, asking } = useSyncExternalStore(memo.subscribe, entryOf, entryOf);
  const writes = useSyncExternalStore(memo.subscribe, memo.writes, memo.writes);
  const isOnline = useSyncStore((sync) => sync.isOnline);
  const isLocked = useIsLocked();
  const mayAsk = useIsLookedAt() && enabled && !isLocked;
  const [refreshing, setRefreshing] = useState(false);

  const ask = useEffectEvent(() => void memo.readIfStale(key, load, freshMs));
  useEffect(() => {
    if (mayAsk) ask();
    // oxlint-disable-next-line react/exhaustive-effect-dependencies -- each of these is a reason to ask again
  }, [mayAsk, memo, key, writes, isOnline]);

  const isReady = enabled && value !== undefined;
  const hasFailed = enabled && failure !== null && mayPass(failureOf(failure.error));
  useJoinPage({
    at: isReady && at > 0 ? new Date(at).toISOString() : null,
    hasFailed,
    isDue: hasFailed,
    isBusy: asking,
    isRefreshing: refreshing,
    mayAsk,
    recover: () => memo.read(key, load, { quiet: true }),
    async refresh() {
      if (!mayAsk) return;
      setRefreshing(true);
      await memo.read(key, load, { own: true });
      setRefreshing(false);
    },
  });
  return {
    state: isReady ? 'ready' : failure ? 'error' : 'loading',
    data: isReady ? value : null,
    error: isReady ? null : failure?.error,
    refresh: () => void memo.read(key, load),
  };
}
