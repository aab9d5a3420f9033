import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';

import type { FetchState } from '@/core/feature/FeatureEnv';
import { useEveryMinute } from '@/core/feature/useEveryMinute';
import { useGate } from '@/core/feature/useGate';
import { useIsLookedAt } from '@/core/feature/useInView';
import { useRecovery } from '@/core/feature/useRecovery';
import { useSnapshot } from '@/core/feature/useSnapshot';
import { useVaultStatus } from '@/core/session/vaultStatus';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { firstSyncLines } from '@/core/sync/statusLines';
import { useIsSyncing } from '@/core/sync/syncStore';

import type { RequestRow } from '../model/requestRows';
import { type DrainSnapshot, isNews, nextDrainSnapshot, todayScreenState } from '../model/screenState';
import { useFirstToday } from '../model/useFirstToday';
import { realTodaySource, type TodaySource } from './source';
import { useTodayEnv } from './todayEnv';

const NO_ROWS: readonly OutboxRow[] = [];
const NO_REQUESTS: readonly RequestRow[] = [];

/** The refreshes that the screen asks for, and how the last one went; null before the first. */
function useRefresh(
  { refresh, refreshAnew, tryAgain }: TodaySource,
  inert: boolean,
  readAgain: () => void,
  receivedAt: string | null,
) {
  const [fetch, setFetch] = useState<FetchState | null>(null);
  // a failure is over once any answer has come, also one that sync has asked for
  const [seenAt, setSeenAt] = useState(receivedAt);
  if (receivedAt && seenAt !== receivedAt) {
    setSeenAt(receivedAt);
    if (fetch === 'error') setFetch(null);
  }
  const [refreshing, setRefreshing] = useState(false);
  const ways = useMemo(() => {
    async function quietly(work: () => Promise<FetchState>): Promise<void> {
      if (inert) return;
      setFetch(await work());
      readAgain();
    }
    async function inView(work: () => Promise<FetchState>): Promise<void> {
      if (inert) return;
      setRefreshing(true);
      setFetch('in_flight');
      await quietly(work);
      setRefreshing(false);
    }
    return {
      refresh: (): void => void inView(refresh),
      /** Nobody has asked for it, so nothing on the screen moves. */
      refreshQuietly: (): void => void quietly(refreshAnew),
      recover: (): Promise<void> => quietly(refresh),
      tryAgain: (): void => void inView(tryAgain),
    };
  }, [refresh, refreshAnew, tryAgain, inert, readAgain]);
  return { fetch, refreshing, ...ways };
}

/** Without data the screen waits for one attempt of its own, which ends in time whatever the network does. */
function fetchWithoutData(fetch: FetchState | null, mayCome: boolean): FetchState {
  const isOver = fetch !== null && fetch !== 'in_flight';
  return mayCome && !isOver ? 'in_flight' : 'error';
}

/** The change that the server has answered last. */
const lastAnswer = (outbox: readonly OutboxRow[]): OutboxRow | null =>
  outbox
    .filter(({ status }) => status === 'done' || status === 'conflict')
    .reduce<OutboxRow | null>((last, row) => (last && last.updated_at > row.updated_at ? last : row), null);

/**
 * A request that the server has taken is in no list before the next bootstrap. One that has come since the answer does
 * not count while the screen is open: on a slow line it may have set out before.
 */
function useCatchUp(
  outbox: readonly OutboxRow[],
  receivedAt: string | null,
  online: boolean,
  refresh: () => void,
): void {
  const answer = useMemo(() => lastAnswer(outbox), [outbox]);
  const answeredAt = answer?.updated_at ?? '';
  const known = useRef(answeredAt);
  const catchUp = useEffectEvent(() => {
    // a phone without any day asks for its first one anyway
    if (answer && receivedAt && (answeredAt > known.current || isNews(answer, receivedAt))) refresh();
    known.current = answeredAt;
  });
  useEffect(() => {
    if (online && answeredAt) catchUp();
  }, [online, answeredAt]);
}

/** What Today shows, and how it is brought up to date. */
export function useToday() {
  const env = useTodayEnv();
  const source = env?.source ?? realTodaySource();
  const { snapshot, now, online, inert, readAgain } = useSnapshot('today', source, env);
  const phoneGate = useGate();
  const vaultLibrary = useVaultStatus((status) => status.library);
  const isSyncing = useIsSyncing();

  const data = snapshot.gated ? null : snapshot.data;
  const receivedAt = snapshot.gated ? null : snapshot.receivedAt;
  const outbox = snapshot.gated ? NO_ROWS : snapshot.outbox;
  const requests = snapshot.gated ? NO_REQUESTS : snapshot.requests;
  const asked = useRefresh(source, inert, readAgain, receivedAt);
  const { fetch, refreshing, refresh, refreshQuietly, tryAgain, recover } = asked;
  useEveryMinute();
  const gate = env ? 'open' : phoneGate;
  const library = env?.library ?? vaultLibrary;
  const lastFetch = env?.fetch ?? (data ? (fetch ?? 'idle') : fetchWithoutData(fetch, online || isSyncing));

  const [sending, setSending] = useState<DrainSnapshot | null>(null);
  const nextSending = nextDrainSnapshot(sending, outbox);
  if (nextSending !== sending) setSending(nextSending);
  const drain = env?.drain === undefined ? nextSending : env.drain;

  const isFirstDay = useFirstToday(env ? null : data, now);
  const firstToday = env?.firstToday ?? isFirstDay;

  const state = useMemo(
    () =>
      todayScreenState({
        gate,
        data,
        receivedAt,
        fetch: lastFetch,
        online,
        outbox,
        requests,
        library,
        firstToday,
        drain,
        now,
      }),
    [gate, data, receivedAt, lastFetch, online, outbox, requests, library, firstToday, drain, now],
  );

  useCatchUp(outbox, receivedAt, online, refreshQuietly);
  const isMissing = !snapshot.gated && !data;
  const fetchFirst = useEffectEvent(refreshQuietly);
  useEffect(() => {
    if (online && isMissing) fetchFirst();
  }, [online, isMissing]);
  // after these two, so that it joins what they ask for when the network returns
  const mayAsk = useIsLookedAt() && !snapshot.gated && !inert;
  useRecovery({ isDue: fetch === 'error', isBusy: refreshing, mayAsk, recover });

  return {
    snapshot,
    data,
    state,
    now,
    online,
    inert,
    refreshing,
    refresh,
    refreshQuietly,
    tryAgain,
    loading: env?.loadingLines ?? firstSyncLines(library),
  };
}

export type Today = ReturnType<typeof useToday>;
