/*
 * Asks the server about one job after another and writes each answer into the shared job list,
 * from which the list of jobs is also read. A pending job there keeps a timer going while the page
 * is looked at, and the answer that settles the last one stops it. Pulling down makes the same
 * pass.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import { useIsLookedAt } from '@/core/feature/useInView';
import { useSend } from '@/core/feature/useSend';
import { clock } from '@/platform/clock/clock';
import { useExportPorts } from '@/ui/paper/useExportPorts';

import { exportStatus } from './exportJobs';
import { applyStatus, needsCheck } from './recentJobs';
import { recentStore, useRecentJobs } from './recentStore';

const EVERY_MS = 4000;

/**
 * Asks the server about the jobs that may have changed: on every way back to the page, when it is pulled down, and again
 * and again while one is being prepared.
 */
export function useCheckJobs() {
  const ports = useExportPorts();
  const { run } = useSend();
  const [refreshing, setRefreshing] = useState(false);
  const check = () =>
    run(async () => {
      const own = ports();
      const open = recentStore.get().filter((job) => needsCheck(job, clock.now()));
      for (const { exportId } of own.isOnline() ? open : []) {
        const status = await exportStatus(own, exportId);
        // The ports can close during the request; its answer and the rest of the pass are then
        // dropped.
        if (!own.open()) return;
        recentStore.update((jobs) => applyStatus(jobs, exportId, status));
      }
    });

  const isLookedAt = useIsLookedAt();
  // Goes by the stored status, so a ready job is checked on each return but starts no timer.
  const isWaiting = useRecentJobs().some(({ status }) => status === 'pending');
  const checkAgain = useEffectEvent(() => void check());
  useEffect(() => {
    if (!isLookedAt) return undefined;
    checkAgain();
    return isWaiting ? clock.every(EVERY_MS, () => checkAgain()) : undefined;
  }, [isLookedAt, isWaiting]);

  async function refresh(): Promise<void> {
    setRefreshing(true);
    await check();
    setRefreshing(false);
  }
  return { refreshing, onRefresh: () => void refresh() };
}
