import type { PaperPage } from '@/platform/print/port';
import { printer } from '@/platform/print/printer';

import { sharePdf } from './printPdf';

const A4: PaperPage = { width: 595, height: 842 };
const PDF_PAGE: PaperPage = { ...A4, margins: { vertical: 28, horizontal: 24 } };

/** Makes a PDF and offers it to other apps. Nothing of it stays on the phone. */
export const sharePaperPdf = (html: string, fileName: string, page = PDF_PAGE): Promise<'shared' | 'failed'> =>
  sharePdf(html, fileName, undefined, page);

export async function printPaper(html: string, page = A4): Promise<'printed' | 'failed'> {
  try {
    await printer.openDialog(html, page);
    return 'printed';
  } catch {
    return 'failed';
  }
}
