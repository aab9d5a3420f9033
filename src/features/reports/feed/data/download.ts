import { useState } from 'react';

import { recordOf, textOf } from '@/core/feature/parse';
import { useSend } from '@/core/feature/useSend';
import { type ExportPorts, plainName, shareChecked } from '@/ui/paper/exportPorts';
import { useExportPorts } from '@/ui/paper/useExportPorts';

export type EgoDownloadOutcome = 'offline' | 'failed' | 'closed' | 'shared';

/** Shares one file of a run. The server's link lives for minutes, so it is asked for each time. */
export async function downloadEgoFile(ports: ExportPorts, runId: string, name: string): Promise<EgoDownloadOutcome> {
  if (!ports.isOnline()) return 'offline';
  const link = recordOf(await ports.post('/ego/file', { runId, name }).catch(() => null));
  const sha256 = textOf(link['sha256']);
  if (!sha256) return 'failed';
  const own = plainName('ego-file.csv', textOf(link['name']), name);
  return shareChecked(ports, { url: link['url'], sha256, name: own, mime: 'text/csv' });
}

/** One at a time. `busy` is the key of the file that is on its way. */
export function useEgoDownload() {
  const ports = useExportPorts();
  const { busy: isBusy, run } = useSend();
  const [file, setFile] = useState<string | null>(null);
  const [outcome, setOutcome] = useState<EgoDownloadOutcome | null>(null);
  async function download(runId: string, name: string): Promise<void> {
    setFile(fileKey(runId, name));
    setOutcome(null);
    setOutcome(await run(() => downloadEgoFile(ports(), runId, name)));
  }
  return { busy: isBusy ? file : null, outcome, download };
}

export const fileKey = (runId: string, name: string): string => `${runId}:${name}`;
