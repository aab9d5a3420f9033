import { useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import type { PageQuery } from '@/ui/looks/collect/CollectPage';
import { baghdadNow } from '@/ui/paper/baghdadNow';
import { printPaper, sharePaperPdf } from '@/ui/paper/paperOutput';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { rt } from '../formats';
import { paperFileName } from '../papers/paperParts';
import { type PaperAction, PaperCard } from './PaperCard';
import { ReadFailure } from './ReadFailure';

interface Props<Paper> {
  ctx: ViewContext;
  query: PageQuery<Paper>;
  htmlOf: (paper: Paper, stamp: string) => string;
}

/** Shares or prints the paper of an approved request, one at a time. */
export function RqPaper<Paper extends { readonly number: string }>({ ctx, query, htmlOf }: Props<Paper>) {
  const { data: paper } = query;
  const [busy, setBusy] = useState<PaperAction | null>(null);
  const [hasFailed, setHasFailed] = useState(false);

  async function runPaper(action: PaperAction): Promise<void> {
    if (!paper) return;
    setBusy(action);
    setHasFailed(false);
    const html = htmlOf(paper, baghdadNow());
    const outcome = await (action === 'pdf' ? sharePaperPdf(html, paperFileName(paper.number)) : printPaper(html));
    setHasFailed(outcome === 'failed');
    setBusy(null);
  }
  return (
    <>
      <PaperCard
        ctx={ctx}
        ready={paper !== undefined}
        busy={busy}
        onPdf={() => void runPaper('pdf')}
        onPrint={() => void runPaper('print')}
      />
      {hasFailed && <ErrorBanner text={rt(ctx)('err_generic')} />}
      <ReadFailure ctx={ctx} query={query} />
    </>
  );
}
