import { useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import type { ExportPorts } from '@/ui/paper/exportPorts';
import { useExportPorts } from '@/ui/paper/useExportPorts';

import type { FoundersCopy } from '../copy/copy';
import { exportMessage, type ExportResult } from './exportResult';

export type ExportKind = 'xlsx' | 'pptx' | 'pdf';

export interface Export {
  /** What is being made; null while nothing is. */
  readonly busy: ExportKind | null;
  /** The `id` that it was started with, to mark its row. */
  readonly busyId: string | null;
  /** How the last one ended, when that has to be told. */
  readonly message: FoundersCopy | null;
  run(kind: ExportKind, work: (ports: ExportPorts) => Promise<ExportResult>, id?: string): Promise<void>;
}

/** A screen's exports: one at a time, and none is shared once the screen is gone or the phone is locked. */
export function useExport(): Export {
  const { busy, run } = useSend();
  const newPorts = useExportPorts();
  const [job, setJob] = useState<{ readonly kind: ExportKind; readonly id: string | null } | null>(null);
  const [message, setMessage] = useState<FoundersCopy | null>(null);
  return {
    busy: busy && job ? job.kind : null,
    busyId: busy && job ? job.id : null,
    message,
    async run(kind, work, id) {
      const result = await run(() => {
        setJob({ kind, id: id ?? null });
        setMessage(null);
        return work(newPorts()).catch((): ExportResult => ({ kind: kind === 'pdf' ? 'pdf_failed' : 'failed' }));
      });
      if (result) setMessage(exportMessage(result));
    },
  };
}
