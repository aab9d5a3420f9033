import { useEffect, useReducer, useState } from 'react';

import { timedRead } from '@/core/report/report';
import { useVaultStatus } from '@/core/session/vaultStatus';
import { onItemsPulled } from '@/core/storage/vaultItems';
import { type SyncStoreState, useIsOnline, useSyncStore } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

import type { FeatureEnv, FetchState } from './FeatureEnv';
import { lastValue } from './lastValue';
import type { SnapshotSource } from './snapshotSource';
import { useGate } from './useGate';
import { useWhileInView } from './useInView';
import { useNow } from './useNow';
import { onWritten } from './writePorts';

/** Another text whenever sync may have changed what the phone holds. */
const syncKey = ({ pendingCount, failedCount, isSyncing, lastSyncAt }: SyncStoreState): string =>
  [pendingCount, failedCount, isSyncing, lastSyncAt].join('|');

const PROGRESS_MS = 1000;

interface Options {
  /** The source shows how far files of the offline library are: it is also read while they come. */
  readonly library?: boolean;
}

/**
 * What a source holds, for a screen: read anew when something may have changed, and never behind another screen.
 * `label` names the read in reports.
 */
export function useSnapshot<View extends { readonly gated: boolean }>(
  label: string,
  source: SnapshotSource<View>,
  env: FeatureEnv<unknown> | null,
  { library = false }: Options = {},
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

  const [fetch, setFetch] = useState<FetchState>('idle');
  const inert = env?.inert === true;
  async function refresh(): Promise<void> {
    if (inert) return;
    setFetch('in_flight');
    setFetch(await source.refresh());
    readAgain();
  }

  return {
    snapshot,
    gated: snapshot.gated,
    /** How the last refresh from here went. */
    fetch: env?.fetch ?? fetch,
    refreshing: fetch === 'in_flight',
    now: useNow(env?.now),
    online: env?.online ?? isOnline,
    inert,
    refresh: (): void => void refresh(),
    /** After a change that nobody else tells of, such as a pull. */
    readAgain,
  };
}
