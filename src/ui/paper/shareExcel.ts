import { isRecord, textOf } from '@/core/feature/parse';
import { bffFetch } from '@/core/net/bff';
import { isBffError } from '@/core/net/BffError';
import { useSyncStore } from '@/core/sync/syncStore';
import { files } from '@/platform/files/files';
import { sharing } from '@/platform/share/sharing';

import { followSharer } from './followSharer';
import { fromBase64 } from './fromBase64';
import { paperFile, safeFileName } from './paperFile';
import { removePdf, type ShareOutcome } from './printPdf';

export const XLSX_MIME = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';
export const XLSX_UTI = 'org.openxmlformats.spreadsheetml.sheet';

/** A workbook that the server has made. */
export interface ExportFile {
  readonly filename: string;
  readonly mime: string;
  readonly base64: string;
}

const BASE64 = /^[A-Za-z0-9+/=\s]+$/;

export function parseExportFile(body: unknown, fallbackName: string): ExportFile | null {
  const { filename, mime, base64 } = isRecord(body) ? body : {};
  if (typeof base64 !== 'string' || !BASE64.test(base64)) return null;
  return {
    filename: safeFileName(textOf(filename), fallbackName),
    mime: textOf(mime) || XLSX_MIME,
    base64: base64.replace(/\s+/g, ''),
  };
}

interface Options {
  /** When the server names no usable one. */
  readonly fallbackName: string;
  readonly dialogTitle?: string;
}

interface Server {
  isOnline(): boolean;
  /** The body of a GET. Throws a BffError. */
  fetchExport(path: string): Promise<unknown>;
}

export const createShareExcel =
  ({ isOnline, fetchExport }: Server) =>
  /** Fetches a workbook from the app API and hands it on. */
  async (path: string, { fallbackName, dialogTitle }: Options): Promise<ShareOutcome> => {
    if (!isOnline()) return 'offline';
    const isThere = followSharer();
    let file: ReturnType<typeof paperFile> | null = null;
    try {
      const made = parseExportFile(await fetchExport(path), fallbackName);
      if (!made || !isThere()) return 'failed';
      file = paperFile(made.filename);
      files.write(file, fromBase64(made.base64));
      await sharing.share(file, { mime: made.mime, uti: XLSX_UTI, title: dialogTitle });
      return 'shared';
    } catch (error) {
      return isBffError(error) && error.kind === 'network' ? 'offline' : 'failed';
    } finally {
      removePdf(file);
    }
  };

export const shareExcel = createShareExcel({
  isOnline: () => useSyncStore.getState().isOnline,
  fetchExport: async (path) => (await bffFetch(path)).body,
});
