import { files } from '../files/files';
import type { PaperPage, Printer } from './port';

/** Tests: what was printed, the latest last. */
export const printed: { html: string; page: PaperPage }[] = [];

/** Writes the document itself where the PDF would be. */
export const printer: Printer = {
  async toPdf(html, page) {
    printed.push({ html, page });
    const path = `cache/Print/${printed.length}.pdf` as const;
    files.write(path, new TextEncoder().encode(`%PDF-1.4 ${html}`));
    return files.uri(path);
  },
  async openDialog(html, page) {
    printed.push({ html, page });
  },
};
