import { useEffect, useReducer, useState } from 'react';

import { timedRead } from '@/core/report/report';
import { useVaultStatus } from '@/core/session/vaultStatus';
import { onItemsPulled } from '@/core/storage/vaultItems';
import { runForegroundSync } from '@/core/sync/syncEngine';
import { type SyncStoreState, useIsOnline, useSyncStore } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

import type { FeatureEnv, FetchState } from './FeatureEnv';
import { isStillOf } from './isStillOf';
import { lastValue } from './lastValue';
import { useJoinPage } from './pageReads';
import type { SnapshotSource } from './snapshotSource';
import { useGate } from './useGate';
import { useIsLookedAt, useWhileInView } from './useInView';
import { useNow } from './useNow';
import { onWritten } from './writePorts';

/** Another text whenever sync may have changed what the phone holds. */
const syncKey = ({ pendingCount, failedCount, isSyncing, lastSyncAt }: SyncStoreState): string =>
  [pendingCount, failedCount, isSyncing, lastSyncAt].join('|');

const PROGRESS_MS = 1000;

interface Options {
  /** The source shows how far files of the offline library are: it is also read while they come. */
  readonly library?: boolean;
  /** False for rights and the like: the page shows nothing of it, so its age is not the page's. */
  readonly isShown?: boolean;
}

/**
 * What a source holds, for a screen: read anew when something may have changed, and never behind another screen.
 * `label` names the read in reports.
 */
export function useSnapshot<
  View extends { readonly gated: boolean; readonly data?: unknown; readonly receivedAt?: string | null },
>(
  label: string,
  source: SnapshotSource<View>,
  env: FeatureEnv<unknown> | null,
  { library = false, isShown = true }: Options = {},
) {
  const gate = useGate();
  const isOnline = useIsOnline();
  const [version, readAgain] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    const stops = [source.subscribe(readAgain), onWritten(readAgain), onItemsPulled(readAgain)];
    return () => stops.forEach((stop) => stop());
  }, [source]);
  const downloads = useVaultStatus((status) => (library ? status.library : null));
  useEffect(() => (downloads === 'downloading' ? clock.every(PROGRESS_MS, readAgain) : undefined), [downloads]);

  const moment = useWhileInView(`${version}|${downloads}|${useSyncStore(syncKey)}`);
  const [read] = useState(() =>
    lastValue(({ read: readNow }: SnapshotSource<View>, _gate: string, _moment: string) => timedRead(label, readNow)),
  );
  const snapshot = read(source, env ? 'open' : gate, moment);

  const now = useNow(env?.now);
  const { data, receivedAt = null } = snapshot;
  const [last, setLast] = useState<{ readonly fetch: FetchState; readonly over?: string | null }>({ fetch: 'idle' });
  // meanwhile a sync may have brought what the refresh could not
  const fetch = last.fetch === 'error' && last.over !== receivedAt ? 'idle' : last.fetch;
  const inert = env?.inert === true;
  async function refresh(): Promise<void> {
    if (inert) return;
    setLast({ fetch: 'in_flight' });
    const ended = await source.refresh();
    // by now: the bootstrap may have come, and the lists not
    setLast({ fetch: ended, over: source.read().receivedAt ?? null });
    readAgain();
  }

  const hasFailed = fetch === 'error';
  useJoinPage({
    at: isShown && data !== null ? receivedAt : null,
    hasFailed,
    // the sync asks once when the app is opened, and its answer may be lost
    isDue: hasFailed || (receivedAt !== null && !isStillOf('day', receivedAt, now)),
    isBusy: fetch === 'in_flight',
    isRefreshing: fetch === 'in_flight',
    mayAsk: useIsLookedAt() && !snapshot.gated && env === null,
    recover: runForegroundSync,
    refresh,
  });

  return {
    snapshot,
    gated: snapshot.gated,
    /** How the last refresh from here went. */
    fetch: env?.fetch ?? fetch,
    refreshing: fetch === 'in_flight',
    now,
    online: env?.online ?? isOnline,
    inert,
    refresh: (): void => void refresh(),
    /** After a change that nobody else tells of, such as a pull. */
    readAgain,
  };
}
