import { deadline } from '@/core/async/deadline';
import { bffFetchBytes } from '@/core/net/bff';
import { files } from '@/platform/files/files';
import { PAPERS_FOLDER } from '@/platform/share/paperFolders';

export type WorkbookEnding = 'xlsx' | 'xls';

export type FileLoad =
  | { readonly kind: 'pdf'; readonly bytes: Uint8Array }
  | { readonly kind: 'excel'; readonly bytes: Uint8Array; readonly ext: WorkbookEnding }
  /** `url` is the downloaded file. */
  | { readonly kind: 'image'; readonly url: string }
  | { readonly kind: 'failed' };

/** For the address, the download and the reading together. */
export const LOAD_MS = 30_000;

/** The only form in which an id goes into a file's name. */
export const safeId = (fileId: string): string => fileId.replace(/[^A-Za-z0-9_-]/g, '');

const startsWith = (bytes: Uint8Array, ...start: readonly number[]): boolean =>
  start.every((byte, index) => bytes[index] === byte);

export const isPdf = (bytes: Uint8Array): boolean => bytes.length > 4 && startsWith(bytes, 0x25, 0x50, 0x44, 0x46);
/** Newer workbooks are ZIP files. */
export const isZip = (bytes: Uint8Array): boolean => bytes.length > 4 && startsWith(bytes, 0x50, 0x4b, 0x03, 0x04);
/** Workbooks from before 2007. */
export const isOle = (bytes: Uint8Array): boolean => bytes.length > 8 && startsWith(bytes, 0xd0, 0xcf, 0x11, 0xe0);

interface Download {
  /** A short-lived address, or null. */
  readonly loadUrl: () => Promise<string | null>;
  readonly fetchBytes?: (url: string) => Promise<{ readonly bytes: Uint8Array }>;
}

async function download(fileId: string, { loadUrl, fetchBytes = bffFetchBytes }: Download): Promise<FileLoad> {
  const url = await loadUrl();
  if (!url) return { kind: 'failed' };
  const { bytes } = await fetchBytes(url);
  if (isPdf(bytes)) return { kind: 'pdf', bytes };
  if (isZip(bytes)) return { kind: 'excel', bytes, ext: 'xlsx' };
  if (isOle(bytes)) return { kind: 'excel', bytes, ext: 'xls' };
  const file = `${PAPERS_FOLDER}/attachment-${safeId(fileId)}-${Date.now()}` as const;
  files.write(file, bytes);
  return { kind: 'image', url: files.uri(file) };
}

/** Brings a file of the server. Its content tells what it is, never its name. What is no document counts as a picture. */
export const loadFile = (fileId: string, from: Download): Promise<FileLoad> =>
  deadline(
    download(fileId, from).catch(() => ({ kind: 'failed' }) as const),
    LOAD_MS,
    () => ({ kind: 'failed' }),
  );
