import { deadline } from '@/core/async/deadline';
import { files } from '@/platform/files/files';
import type { FilePath } from '@/platform/files/port';
import type { PaperPage } from '@/platform/print/port';
import { printer } from '@/platform/print/printer';
import { sharing } from '@/platform/share/sharing';

import { followSharer } from './followSharer';
import { paperFile } from './paperFile';

export type ShareOutcome = 'shared' | 'failed' | 'offline';

/** A4 with the margins of reports. */
export const REPORT_PAGE: PaperPage = {
  width: 595,
  height: 842,
  margins: { vertical: 40, horizontal: 34 },
};

/** The phone may clear away the page that it prints before it is done, and then never answers. */
const PRINT_MS = 60_000;
const late = () => {
  throw new Error('print_timeout');
};

/** Deletes a paper, if there is one. It never fails. */
export function removePdf(file: FilePath | null | undefined): void {
  try {
    if (file) files.remove(file);
  } catch {
    // the next start empties the whole folder
  }
}

/** Prints an HTML document into a PDF of this name. Throws when it cannot be made. */
export async function printPdf(html: string, fileName: string, page: PaperPage = REPORT_PAGE): Promise<FilePath> {
  const temporary = await deadline(printer.toPdf(html, page), PRINT_MS, late);
  try {
    const file = paperFile(fileName);
    files.write(file, files.readUriNow(temporary));
    return file;
  } finally {
    try {
      files.removeUri(temporary);
    } catch {
      // swept later, like the papers
    }
  }
}

/** "shared" means that the dialog was open and is closed again; what the user did in it nobody tells. */
export async function sharePdfFile(file: FilePath, dialogTitle?: string): Promise<'shared' | 'failed'> {
  try {
    await sharing.share(file, { mime: 'application/pdf', uti: 'com.adobe.pdf', title: dialogTitle });
    return 'shared';
  } catch {
    return 'failed';
  }
}

/** Prints, shares and deletes again. */
export async function sharePdf(
  html: string,
  fileName: string,
  dialogTitle?: string,
  page?: PaperPage,
): Promise<'shared' | 'failed'> {
  const isThere = followSharer();
  let file: FilePath | null = null;
  try {
    file = await printPdf(html, fileName, page);
    return isThere() ? await sharePdfFile(file, dialogTitle) : 'failed';
  } catch {
    return 'failed';
  } finally {
    removePdf(file);
  }
}
