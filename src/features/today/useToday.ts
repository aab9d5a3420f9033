import { useEffect, useEffectEvent, useMemo, useState } from 'react';

import type { FetchState } from '@/core/feature/FeatureEnv';
import { useGate } from '@/core/feature/useGate';
import { useSnapshot } from '@/core/feature/useSnapshot';
import { useVaultStatus } from '@/core/session/vaultStatus';
import type { OutboxRow } from '@/core/sync/outbox';
import { firstSyncLines } from '@/core/sync/statusLines';
import { useIsSyncing } from '@/core/sync/syncStore';

import { type DrainSnapshot, isNews, nextDrainSnapshot, todayScreenState } from './model/screenState';
import { useFirstToday } from './model/useFirstToday';
import { realTodaySource, type TodaySource } from './source';
import { useTodayEnv } from './todayEnv';

const NO_ROWS: readonly OutboxRow[] = [];

/** The refreshes that the screen asks for, and how the last one went; null before the first. */
function useRefresh({ refresh, tryAgain }: TodaySource, inert: boolean, readAgain: () => void) {
  const [fetch, setFetch] = useState<FetchState | null>(null);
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
      refreshQuietly: (): void => void quietly(refresh),
      tryAgain: (): void => void inView(tryAgain),
    };
  }, [refresh, tryAgain, inert, readAgain]);
  return { fetch, refreshing, ...ways };
}

/** Without data the screen waits for one attempt of its own, which ends in time whatever the network does. */
function fetchWithoutData(fetch: FetchState | null, mayCome: boolean): FetchState {
  const isOver = fetch !== null && fetch !== 'in_flight';
  return mayCome && !isOver ? 'in_flight' : 'error';
}

/** A request that the server has taken is in no list before the next bootstrap. Null when that one has come. */
function lastAnswerSince(outbox: readonly OutboxRow[], receivedAt: string | null): string | null {
  const answers = outbox.filter(
    (row) => (row.status === 'done' || row.status === 'conflict') && isNews(row, receivedAt),
  );
  return answers.reduce<string | null>((last, { updated_at: at }) => (last && last > at ? last : at), null);
}

/** What Today shows, and how it is brought up to date. */
export function useToday() {
  const env = useTodayEnv();
  const source = env?.source ?? realTodaySource();
  const { snapshot, now, online, inert, readAgain } = useSnapshot('today', source, env);
  const { fetch, refreshing, refresh, refreshQuietly, tryAgain } = useRefresh(source, inert, readAgain);
  const phoneGate = useGate();
  const vaultLibrary = useVaultStatus((status) => status.library);
  const isSyncing = useIsSyncing();

  const data = snapshot.gated ? null : snapshot.data;
  const receivedAt = snapshot.gated ? null : snapshot.receivedAt;
  const outbox = snapshot.gated ? NO_ROWS : snapshot.outbox;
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
        library,
        firstToday,
        drain,
        now,
      }),
    [gate, data, receivedAt, lastFetch, online, outbox, library, firstToday, drain, now],
  );

  const isMissing = !snapshot.gated && !data;
  const answeredAt = useMemo(() => lastAnswerSince(outbox, receivedAt), [outbox, receivedAt]);
  const catchUp = useEffectEvent(refreshQuietly);
  useEffect(() => {
    if (isMissing || answeredAt) catchUp();
  }, [isMissing, answeredAt]);

  return {
    snapshot,
    data,
    state,
    now,
    inert,
    refreshing,
    refresh,
    refreshQuietly,
    tryAgain,
    loading: env?.loadingLines ?? firstSyncLines(library),
  };
}

export type Today = ReturnType<typeof useToday>;
