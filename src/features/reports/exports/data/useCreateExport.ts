import { useEffect, useState } from 'react';

import { employeeTurn } from '@/core/feature/perOwner';
import { useInView } from '@/core/feature/useInView';
import type { Nav } from '@/core/feature/useNav';
import { useSend } from '@/core/feature/useSend';
import { reportJobPath } from '@/features/sales/links';
import { clock } from '@/platform/clock/clock';
import { useExportPorts } from '@/ui/paper/useExportPorts';

import { createExport } from './exportJobs';
import { addJob, type ReportJob } from './recentJobs';
import { recentStore } from './recentStore';
import { useWait } from './useWait';

type Order = Pick<ReportJob, 'kind' | 'config' | 'request'>;

/** Orders a report and goes on to its page. */
export function useCreateExport(nav: Nav) {
  const ports = useExportPorts();
  const { busy, run } = useSend();
  const { left, start } = useWait();
  const [failed, setFailed] = useState(false);
  const [created, setCreated] = useState<string | null>(null);

  // an answer that finds another page on top moves nobody: it waits for the way back
  const isInView = useInView();
  useEffect(() => {
    if (created && isInView) nav.replace(reportJobPath(created));
  }, [created, isInView, nav]);

  async function create({ kind, config, request }: Order, replaces?: string): Promise<void> {
    setFailed(false);
    const result = await run(async () => {
      const turn = employeeTurn();
      const answer = await createExport(ports(), kind, request);
      // also for somebody who has left the page: the server makes the file all the same
      if (answer.kind === 'created' && turn === employeeTurn()) {
        const { exportId } = answer;
        const job = { exportId, kind, config, request, replaces, createdAt: clock.now(), file: null } as const;
        recentStore.update((jobs) => addJob(jobs, { ...job, status: 'pending' }));
      }
      return answer;
    });
    if (result?.kind === 'created') setCreated(result.exportId);
    if (result?.kind === 'rate_limited') start(result.retryAfterS);
    setFailed(result?.kind === 'failed');
  }
  return { busy, failed, waitS: left, create };
}
