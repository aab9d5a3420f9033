import { useEffect, useEffectEvent, useState } from 'react';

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
function useRefresh(source: TodaySource, inert: boolean, readAgain: () => void) {
  const [fetch, setFetch] = useState<FetchState | null>(null);
  const [refreshing, setRefreshing] = useState(false);
  async function run(work: () => Promise<FetchState>, isSeen: boolean): Promise<void> {
    if (inert) return;
    if (isSeen) {
      setRefreshing(true);
      setFetch('in_flight');
    }
    const outcome = await work();
    setFetch(outcome);
    if (isSeen) setRefreshing(false);
    readAgain();
  }
  return {
    fetch,
    refreshing,
    refresh: (): void => void run(source.refresh, true),
    /** Nobody has asked for it, so nothing on the screen moves. */
    refreshQuietly: (): void => void run(source.refresh, false),
    tryAgain: (): void => void run(source.tryAgain, true),
  };
}

/** Without data the screen waits for one attempt of its own, which ends in time whatever the network does. */
function fetchWithoutData(fetch: FetchState | null, online: boolean, isSyncing: boolean): FetchState {
  if (fetch !== null && fetch !== 'in_flight') return 'error';
  return online || isSyncing ? 'in_flight' : 'error';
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
  const gate = useGate();
  const vaultLibrary = useVaultStatus((status) => status.library);
  const isSyncing = useIsSyncing();

  const data = snapshot.gated ? null : snapshot.data;
  const receivedAt = snapshot.gated ? null : snapshot.receivedAt;
  const outbox = snapshot.gated ? NO_ROWS : snapshot.outbox;
  const library = env?.library ?? vaultLibrary;

  const [kept, keep] = useState<DrainSnapshot | null>(null);
  const next = nextDrainSnapshot(kept, outbox);
  if (next !== kept) keep(next);

  const firstDay = useFirstToday(env ? null : data, now);
  const ownFetch = data ? (fetch ?? 'idle') : fetchWithoutData(fetch, online, isSyncing);
  const state = todayScreenState({
    gate: env ? 'open' : gate,
    data,
    receivedAt,
    fetch: env?.fetch ?? ownFetch,
    online,
    outbox,
    library,
    firstToday: env?.firstToday ?? firstDay,
    drain: env?.drain === undefined ? next : env.drain,
    now,
  });

  const isMissing = !snapshot.gated && !data;
  const answeredAt = lastAnswerSince(outbox, receivedAt);
  const catchUp = useEffectEvent(refreshQuietly);
  useEffect(() => {
    if (isMissing || answeredAt) catchUp();
  }, [isMissing, answeredAt]);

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
