/*
 * Shares an export either from a file that is already known or by its job's id, where the server
 * is asked first and its answer goes into the job list. Both ways go through the same runner, so
 * they have one busy flag and one failure flag between them.
 */
import { useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import type { ExportPorts } from '@/ui/paper/exportPorts';
import { useExportPorts } from '@/ui/paper/useExportPorts';

import { type ExportJobFile, exportStatus, shareExport } from './exportJobs';
import { applyStatus } from './recentJobs';
import { recentStore } from './recentStore';

type Ended = Awaited<ReturnType<typeof shareExport>> | 'changed';

/** The server knows whether the file is still there; if it is not, the job's row says so. */
async function shareJob(ports: ExportPorts, exportId: string): Promise<Ended> {
  const status = await exportStatus(ports, exportId);
  recentStore.update((jobs) => applyStatus(jobs, exportId, status));
  if (status.kind === 'ready') return shareExport(ports, status.file);
  // An unknown answer leaves the row as it was, so the failure has to be told; after `changed` the
  // row itself tells it.
  return status.kind === 'unknown' ? 'failed' : 'changed';
}

/** Shares one file at a time. */
export function useShareExport() {
  const ports = useExportPorts();
  const { busy, run } = useSend();
  const [failed, setFailed] = useState(false);
  async function share(work: (own: ExportPorts) => Promise<Ended>): Promise<void> {
    setFailed(false);
    setFailed((await run(() => work(ports()))) === 'failed');
  }
  return {
    busy,
    failed,
    shareFile: (file: ExportJobFile) => share((own) => shareExport(own, file)),
    shareJob: (exportId: string) => share((own) => shareJob(own, exportId)),
  };
}
