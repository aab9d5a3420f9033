import { useEffect, useReducer, useState } from 'react';

import { lastValue } from '@/core/feature/lastValue';
import { useJoinPage } from '@/core/feature/pageReads';
import { useGate } from '@/core/feature/useGate';
import { useIsLookedAt } from '@/core/feature/useInView';
import { useIsOnline } from '@/core/sync/syncStore';

import { type CardFetch, cardSource } from '../cardSource';

/** The saved card at once, and the server's whenever there is a line. */
export function useCard() {
  const online = useIsOnline();
  const [version, readAgain] = useReducer((count: number) => count + 1, 0);
  useEffect(() => cardSource.subscribe(readAgain), []);
  const [read] = useState(() => lastValue((_gate: string, _version: number) => cardSource.read()));
  const snapshot = read(useGate(), version);

  const [fetch, setFetch] = useState<CardFetch>('idle');
  const [refreshing, setRefreshing] = useState(false);
  const mayAsk = online && !snapshot.gated && snapshot.served;
  const [wasAsked, setWasAsked] = useState(false);
  if (wasAsked !== mayAsk) {
    setWasAsked(mayAsk);
    if (mayAsk) setFetch('in_flight'); // how an earlier try ended no longer counts
  }
  useEffect(() => {
    if (mayAsk) void cardSource.refresh().then(setFetch);
  }, [mayAsk]);

  async function refresh(): Promise<void> {
    setRefreshing(true);
    setFetch('in_flight');
    setFetch(await cardSource.refresh());
    setRefreshing(false);
  }

  const hasFailed = fetch === 'error';
  useJoinPage({
    at: null, // a card does not grow old
    hasFailed,
    isDue: hasFailed,
    isBusy: fetch === 'in_flight',
    isRefreshing: refreshing,
    mayAsk: useIsLookedAt() && mayAsk,
    recover: () => cardSource.refresh().then(setFetch),
    refresh,
  });
  return { snapshot, online, fetch, refresh: (): void => void refresh() };
}
