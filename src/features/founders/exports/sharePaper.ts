import type { PaperPage } from '@/platform/print/port';
import type { ExportPorts } from '@/ui/paper/exportPorts';
import { printPdf, removePdf, sharePdfFile } from '@/ui/paper/printPdf';

import type { ExportResult } from './exportResult';

const PAGE: PaperPage = { width: 595, height: 842, margins: { vertical: 40, horizontal: 36 } };

/** Prints a paper on the phone and shares it, unless its screen is gone by then. Nothing of it stays. */
export async function sharePaper(
  ports: Pick<ExportPorts, 'open'>,
  paper: () => Promise<{ readonly html: string; readonly name: string }>,
): Promise<ExportResult> {
  let file = null;
  try {
    const { html, name } = await paper();
    file = await printPdf(html, name, PAGE);
    if (!ports.open()) return { kind: 'closed' };
    return { kind: (await sharePdfFile(file)) === 'shared' ? 'shared' : 'pdf_failed' };
  } catch {
    return { kind: 'pdf_failed' };
  } finally {
    removePdf(file);
  }
}
