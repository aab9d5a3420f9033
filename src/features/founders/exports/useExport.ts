// not from `expo-router/react-navigation`: that loads every navigator, and tests of screens cannot
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use, useState } from 'react';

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
  const screen = use(NavigationContext);
  const [job, setJob] = useState<{ readonly kind: ExportKind; readonly id: string | null } | null>(null);
  const [message, setMessage] = useState<FoundersCopy | null>(null);
  function takePorts(): ExportPorts {
    const ports = newPorts();
    // a screen stays there behind another tab
    return { ...ports, open: () => ports.open() && screen?.isFocused() !== false };
  }
  return {
    busy: busy && job ? job.kind : null,
    busyId: busy && job ? job.id : null,
    message,
    async run(kind, work, id) {
      const result = await run(() => {
        setJob({ kind, id: id ?? null });
        setMessage(null);
        return work(takePorts()).catch((): ExportResult => ({ kind: kind === 'pdf' ? 'pdf_failed' : 'failed' }));
      });
      if (result) setMessage(exportMessage(result));
    },
  };
}
