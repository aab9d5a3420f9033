import { useEffect, useState } from 'react';

import { clipboard } from '@/platform/clipboard/clipboard';
import { clock } from '@/platform/clock/clock';
import { pdfFonts } from '@/ui/paper/pdfFonts';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { shareAssistantFile } from '../../exports/shareFile';
import { sharePaper } from '../../exports/sharePaper';
import { useExport } from '../../exports/useExport';
import type { AnswerFile } from '../data/answer';
import type { AskQuestion } from '../data/question';

const COPIED_MS = 1800;

/** What takes an answer out of the app: one file at a time, and copied texts. */
export function useAnswerActions() {
  const { t, lang } = useBoardCopy();
  const { busy, busyId, message, run } = useExport();
  const [copied, setCopied] = useState(false);
  useEffect(() => {
    if (!copied) return undefined;
    const timer = setTimeout(() => setCopied(false), COPIED_MS);
    return () => clearTimeout(timer);
  }, [copied]);

  return {
    busy,
    busyFile: busyId,
    message,
    copied,
    shareFile: ({ export_id: id, format }: AnswerFile) =>
      void run(format, (ports) => shareAssistantFile(ports, id, format), id),
    pdf: ({ question, blocks }: AskQuestion, title: string | null) =>
      void run('pdf', (ports) =>
        sharePaper(ports, async () => {
          // the paper's code is only needed here
          const { answerPdfHtml, answerPdfName } = await import('../paper/answerPdf');
          const [now, fonts] = [clock.now(), await pdfFonts(lang)];
          const html = answerPdfHtml({ question, title, blocks: blocks ?? [], lang, t, now, fonts });
          return { html, name: answerPdfName(now) };
        }),
      ),
    async copy(text: string): Promise<void> {
      if (await clipboard.write(text)) setCopied(true);
    },
  };
}
