/*
 * Builds the printable HTML of one report and the name of its file.
 */
import { clock } from '@/platform/clock/clock';
import { pdfFonts } from '@/ui/paper/pdfFonts';

import type { BoardCopy } from '../../copy/useBoardCopy';
import type { ReportEnvelope } from '../../report-wire/envelope';
import { pdfFileName, reportPdfHtml } from './paper';
import type { ReportKind } from './ReportKind';

/** The paper of an answer, ready to be printed. */
export async function reportDocument<Report extends ReportEnvelope>(
  kind: ReportKind<Report>,
  report: Report,
  copy: BoardCopy,
): Promise<{ readonly html: string; readonly name: string }> {
  // Read once, so the page and its file name carry the same moment even though the fonts are
  // awaited in between.
  const now = clock.now();
  const html = reportPdfHtml(kind, report, { ...copy, now }, await pdfFonts(copy.lang));
  return { html, name: pdfFileName(kind.key, now) };
}
