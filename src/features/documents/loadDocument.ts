/*
 * Fetches a page as HTML, prints it to a PDF file on the phone and hands back the bytes. Both
 * exported loaders only build a path and share one function, which turns a failed request, answer
 * or print into 'offline' or 'failed' instead of a rejection.
 */
import { recordOf, textOf } from '@/core/feature/parse';
import { bffFetch } from '@/core/net/bff';
import { isBffError } from '@/core/net/BffError';
import { pathOf } from '@/core/net/paths';
import { files } from '@/platform/files/files';
import { printPdf, removePdf } from '@/ui/paper/printPdf';

import type { RecordKind } from './links';

export interface SignedDocumentPdf {
  readonly bytes: Uint8Array;
  readonly documentNo: string | null;
  readonly fileName: string;
  /** Receipts that belong to the document and are not in the file. */
  readonly missingReceipts: number;
}

export type DocumentLoad = SignedDocumentPdf | 'offline' | 'failed';

const TIMEOUT_MS = 30_000;
const PAGE = { width: 595, height: 842, margins: { vertical: 40, horizontal: 40 } };

/** The server writes the page, and the phone prints it. */
async function loadDocument(path: string): Promise<DocumentLoad> {
  try {
    const {
      html,
      document,
      file_name: name,
      receipts,
    } = recordOf((await bffFetch(path, { timeoutMs: TIMEOUT_MS })).body);
    if (typeof html !== 'string') return 'failed';
    // Only letters, digits, underscores, dots and hyphens pass: "a b.pdf" has a space and becomes
    // "document.pdf".
    const fileName = typeof name === 'string' && /^[\w.-]+$/.test(name) ? name : 'document.pdf';
    const file = await printPdf(html, fileName, PAGE);
    try {
      return {
        bytes: files.read(file),
        documentNo: textOf(recordOf(document)['document_no']),
        fileName,
        // the phone cannot add pages to a PDF yet
        missingReceipts: Array.isArray(receipts) ? receipts.length : 0,
      };
    } finally {
      // Runs after the bytes are read into the result, and also when reading throws, so the
      // printed file does not stay behind.
      removePdf(file);
    }
  } catch (error) {
    // DocumentScreen retries 'offline' by itself but not 'failed', so only a missing or slow
    // connection may count as offline.
    return isBffError(error) && (error.kind === 'network' || error.kind === 'timeout') ? 'offline' : 'failed';
  }
}

export const loadSignedDocumentPdf = (id: string): Promise<DocumentLoad> =>
  loadDocument(pathOf('/signed-documents', id));

export const loadApprovalRecordPdf = (kind: RecordKind, requestId: string): Promise<DocumentLoad> =>
  loadDocument(pathOf('/approval-records', kind, requestId));
