import { useSyncExternalStore } from 'react';

import { createEmitter } from '@/core/async/emitter';
import { lastValue } from '@/core/feature/lastValue';
import { useEmployeeTurn } from '@/core/feature/perOwner';
import { type ReadPorts, realReadPorts } from '@/core/feature/readPorts';
import { vaultWritable } from '@/core/storage/offlineDb';

import { parseJobs, pruneJobs, type ReportJob } from './recentJobs';

const RECENT_KEY = 'local:reports/recent';

type Ports = Pick<ReadPorts, 'owner' | 'readCached' | 'writeCached' | 'now'>;

/** The jobs that this employee has ordered. They lie in the vault. */
export function createRecentStore({ owner, readCached, writeCached, now }: Ports) {
  const changes = createEmitter();
  const heldFor = lastValue((of: string | null): { jobs: readonly ReportJob[] } => ({
    jobs: of ? pruneJobs(parseJobs(readCached(of, RECENT_KEY)?.body), now()) : [],
  }));

  return {
    /** The same list until it changes. */
    get: (): readonly ReportJob[] => heldFor(owner()).jobs,
    subscribe: changes.on,
    update(change: (jobs: readonly ReportJob[]) => readonly ReportJob[]): void {
      const of = owner();
      const held = heldFor(of);
      held.jobs = pruneJobs(change(held.jobs), now());
      if (of) writeCached(of, RECENT_KEY, held);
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
