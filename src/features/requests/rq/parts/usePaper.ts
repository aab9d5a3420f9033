import { useState } from 'react';

import { printPaper, sharePaperPdf } from '../paperOutput';
import { paperFileName } from '../paperParts';

export type PaperAction = 'pdf' | 'print';

/** Shares or prints a paper, one at a time. `paper` is missing until it has been read. */
export function usePaper<Paper extends { readonly number: string }>(
  paper: Paper | undefined,
  htmlOf: (paper: Paper) => string,
  onFailure: (hasFailed: boolean) => void,
) {
  const [busy, setBusy] = useState<PaperAction | null>(null);

  async function runPaper(action: PaperAction): Promise<void> {
    if (!paper || busy) return;
    setBusy(action);
    onFailure(false);
    const html = htmlOf(paper);
    const outcome = await (action === 'pdf' ? sharePaperPdf(html, paperFileName(paper.number)) : printPaper(html));
    onFailure(outcome === 'failed');
    setBusy(null);
  }
  return { ready: paper !== undefined, busy, onPdf: () => void runPaper('pdf'), onPrint: () => void runPaper('print') };
}
