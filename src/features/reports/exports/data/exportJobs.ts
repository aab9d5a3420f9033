import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { recordOf, textOf } from '@/core/feature/parse';
import { currentLanguage } from '@/core/lang/i18n';
import { pathOf } from '@/core/net/paths';
import { clock } from '@/platform/clock/clock';
import { type ExportPorts, loadChecked, plainName, shareChecked, untilMade } from '@/ui/paper/exportPorts';
import { XLSX_MIME } from '@/ui/paper/shareExcel';

import { type ReportKind, sheetsOf } from '../reportKinds';

export interface ExportRequest {
  readonly params: Readonly<Record<string, unknown>>;
  readonly sections: readonly string[];
}

export interface ExportJobFile {
  readonly fileId: string;
  readonly sha256: string;
  readonly fileName: string | null;
  readonly mime: string | null;
  /** When the server drops it. */
  readonly expiresAt: string | null;
}

export type ExportStatus =
  | { readonly kind: 'pending' }
  | { readonly kind: 'ready'; readonly file: ExportJobFile }
  /** `expired`: there was a file, and the server has dropped it. */
  | { readonly kind: 'failed'; readonly expired: boolean }
  /** No usable answer came. */
  | { readonly kind: 'unknown' };

const isGiven = (value: unknown): boolean => value !== null && value !== undefined && value !== '';

/** The sheets are only named when some are left out. */
export function exportRequest(kind: ReportKind, { params, sections }: ExportRequest) {
  const all = sheetsOf(kind);
  const chosen = all.filter((id) => sections.includes(id));
  return {
    kind,
    format: 'xlsx',
    params: Object.fromEntries(Object.entries(params).filter(([, value]) => isGiven(value))),
    ...(chosen.length < all.length && { sections: chosen }),
  };
}

/**
 * Orders a report. After a lost answer the same order is the same job, and a changed one another. So is one of another hour
 * or language: its file would say something else.
 */
export const createExport = (kind: ReportKind, request: ExportRequest): OnlineWrite => ({
  method: 'POST',
  path: '/exports',
  body: exportRequest(kind, request),
  repeat: {
    about: `${new Date(clock.now()).toISOString().slice(0, 13)} ${currentLanguage()} ${kind}`,
    key: 'client_uuid',
    says: request,
    list: async () => [],
    isOnly: true,
    many: true, // nobody can tell whether an order that was lost has arrived
  },
});

/** Null without the two members that nothing can be checked without. */
export function exportFileOf(body: unknown): ExportJobFile | null {
  const { file_id, sha256, file_name, mime, expires_at } = recordOf(body);
  const [fileId, digest] = [textOf(file_id), textOf(sha256)];
  if (!fileId || !digest) return null;
  return {
    fileId,
    sha256: digest,
    fileName: textOf(file_name),
    mime: textOf(mime),
    expiresAt: textOf(expires_at),
  };
}

export async function exportStatus(ports: ExportPorts, exportId: string): Promise<ExportStatus> {
  let body;
  try {
    body = recordOf(await ports.get(pathOf('/exports', exportId)));
  } catch {
    return { kind: 'unknown' };
  }
  const { status, error } = body;
  if (status === 'pending') return { kind: 'pending' };
  const file = status === 'ready' ? exportFileOf(body) : null;
  // a job whose file was dropped is "failed" with an `error` that is there and null
  return file ? { kind: 'ready', file } : { kind: 'failed', expired: status === 'failed' && error === null };
}

/** `capMs` bounds the wait; null waits for as long as the caller's screen is there. */
export const waitForExport = (ports: ExportPorts, exportId: string, capMs?: number | null) =>
  untilMade(ports, () => exportStatus(ports, exportId), capMs);

const linkOf = (ports: ExportPorts, { fileId }: ExportJobFile): Promise<unknown> =>
  ports.get(pathOf('/files', fileId, 'url')).then(
    (body) => recordOf(body)['url'],
    () => null,
  );

export const exportName = ({ fileName }: Pick<ExportJobFile, 'fileName'>): string => plainName('sales.xlsx', fileName);

export const loadExportBytes = async (ports: ExportPorts, file: ExportJobFile) =>
  loadChecked(ports, await linkOf(ports, file), file.sha256);

export const shareExport = async (ports: ExportPorts, file: ExportJobFile) =>
  shareChecked(ports, {
    url: await linkOf(ports, file),
    sha256: file.sha256,
    name: exportName(file),
    mime: file.mime ?? XLSX_MIME,
  });

/** Only a workbook has a preview. */
export const isPdfFile = ({ mime, fileName }: Pick<ExportJobFile, 'mime' | 'fileName'>): boolean =>
  mime ? /pdf/i.test(mime) : /\.pdf$/i.test(fileName ?? '');
