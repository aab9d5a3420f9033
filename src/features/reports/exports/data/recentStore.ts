import { useSyncExternalStore } from 'react';

import { createEmitter } from '@/core/async/emitter';
import { useEmployeeTurn } from '@/core/feature/perOwner';
import { type ReadPorts, realReadPorts } from '@/core/feature/readPorts';
import { vaultWritable } from '@/core/storage/offlineDb';

import { parseJobs, pruneJobs, type ReportJob } from './recentJobs';

const RECENT_KEY = 'local:reports/recent';

type Ports = Pick<ReadPorts, 'owner' | 'readCached' | 'writeCached' | 'now'>;

/** The jobs that this employee has ordered. They lie in the vault. */
export function createRecentStore({ owner, readCached, writeCached, now }: Ports) {
  const changes = createEmitter();
  let loadedFor: string | null = null;
  let jobs: readonly ReportJob[] = [];

  /** The same list until it changes. */
  function get(): readonly ReportJob[] {
    const current = owner();
    if (current !== loadedFor) {
      loadedFor = current;
      jobs = current ? pruneJobs(parseJobs(readCached(current, RECENT_KEY)?.body), now()) : [];
    }
    return jobs;
  }

  return {
    get,
    subscribe: changes.on,
    update(change: (jobs: readonly ReportJob[]) => readonly ReportJob[]): void {
      jobs = pruneJobs(change(get()), now());
      if (loadedFor) writeCached(loadedFor, RECENT_KEY, { jobs });
      changes.emit();
    },
  };
}

export type RecentStore = ReturnType<typeof createRecentStore>;

export const recentStore = createRecentStore({
  ...realReadPorts,
  // read from a closed vault, the list would be empty, and later be written over the stored one
  owner: () => (vaultWritable() ? realReadPorts.owner() : null),
});

export function useRecentJobs(): readonly ReportJob[] {
  useEmployeeTurn();
  return useSyncExternalStore(recentStore.subscribe, recentStore.get, recentStore.get);
}
