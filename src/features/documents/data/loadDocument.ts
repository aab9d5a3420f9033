import { recordOf, textOf } from '@/core/feature/parse';
import { bffFetch } from '@/core/net/bff';
import { isBffError } from '@/core/net/BffError';
import { pathOf } from '@/core/net/paths';
import { files } from '@/platform/files/files';
import type { FilePath } from '@/platform/files/port';
import { printPdf, removePdf } from '@/ui/paper/printPdf';

import type { RecordKind } from '../links';
import { appendReceipts } from '../model/appendReceipts';
import { fetchReceipt } from './fetchReceipt';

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

function readOnce(file: FilePath): Uint8Array {
  try {
    return files.read(file);
  } finally {
    removePdf(file);
  }
}

/** Behind the printed pages. Receipts that cannot be had are counted, and never cost the document. */
async function withReceipts(
  printed: Uint8Array,
  listed: unknown,
): Promise<Pick<SignedDocumentPdf, 'bytes' | 'missingReceipts'>> {
  const receipts = Array.isArray(listed) ? listed : [];
  try {
    const arrived = (await Promise.all(receipts.map(fetchReceipt))).filter((receipt) => receipt !== null);
    const { bytes, skipped } = await appendReceipts(printed, arrived);
    return { bytes, missingReceipts: receipts.length - arrived.length + skipped };
  } catch {
    return { bytes: printed, missingReceipts: receipts.length };
  }
}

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
    const fileName = typeof name === 'string' && /^[\w.-]+$/.test(name) ? name : 'document.pdf';
    const file = await printPdf(html, fileName, PAGE);
    return {
      ...(await withReceipts(readOnce(file), receipts)),
      documentNo: textOf(recordOf(document)['document_no']),
      fileName,
    };
  } catch (error) {
    return isBffError(error) && (error.kind === 'network' || error.kind === 'timeout') ? 'offline' : 'failed';
  }
}

export const loadSignedDocumentPdf = (id: string): Promise<DocumentLoad> =>
  loadDocument(pathOf('/signed-documents', id));

export const loadApprovalRecordPdf = (kind: RecordKind, requestId: string): Promise<DocumentLoad> =>
  loadDocument(pathOf('/approval-records', kind, requestId));
