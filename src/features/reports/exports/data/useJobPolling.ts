import { useEffect } from 'react';

import { type ExportPorts, realExportPorts } from '@/ui/paper/exportPorts';

import { waitForExport } from './exportJobs';
import { applyStatus, type ReportJob } from './recentJobs';
import { recentStore } from './recentStore';

const PAUSE_MS = 5000;

/** The server's verdict; null when the page was left first. */
async function verdictOn(ports: ExportPorts, exportId: string) {
  for (;;) {
    const end = await waitForExport(ports, exportId, null);
    if (end.kind === 'ready' || end.kind === 'failed') return end;
    if (end.kind !== 'unknown') return null;
    await ports.sleep(PAUSE_MS);
  }
}

/** Follows a job until the server is done with it, for as long as its page is open. */
export function useJobPolling(job: Pick<ReportJob, 'exportId' | 'status'> | undefined): void {
  const exportId = job?.status === 'pending' ? job.exportId : null;
  useEffect(() => {
    if (exportId === null) return undefined;
    let isWanted = true;
    async function follow(id: string): Promise<void> {
      const ports = realExportPorts(() => isWanted);
      const end = await verdictOn(ports, id);
      if (end && isWanted) recentStore.update((jobs) => applyStatus(jobs, id, end));
    }
    void follow(exportId);
    return () => {
      isWanted = false;
    };
  }, [exportId]);
}
