import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';
import { scanNative } from '@/platform/scanner/scanNative';
import { allowCamera } from '@/ui/pick/allowCamera';
import { PDF, pickTaskFile, realAttachPorts } from '@/ui/pick/attachPorts';
import { pickAttachment } from '@/ui/pick/pickAttachment';

import { PoLocalError } from '../data/failure';
import type { UploadFile } from '../data/multipart';
import { UPLOAD_MAX_BYTES } from '../data/poApi';
import { uploadName } from '../model/files';
import { buildScanPdf } from './scanPdf';

const SCAN_MAX_EDGE = 2000;
const SCAN_JPEG_QUALITY = 0.6;

function demandFits(size: number | null): void {
  if ((size ?? 0) > UPLOAD_MAX_BYTES) throw new PoLocalError(413, 'too_large');
}

function uploadFile(name: string | null | undefined, mime: string, bytes: Uint8Array): UploadFile {
  demandFits(bytes.length);
  return { name: uploadName(name, mime, clock.now()), mime, bytes };
}

/** Throws for a file that is too large. */
export async function pickFile(kind: 'pdf' | 'library'): Promise<UploadFile | 'cancelled' | 'bad_file'> {
  const photo = kind === 'library' ? await pickAttachment(kind, realAttachPorts) : null;
  if (photo && !photo.ok) return photo.error === 'cancelled' ? 'cancelled' : 'bad_file';
  const picked = photo ? photo.file : await pickTaskFile(UPLOAD_MAX_BYTES);
  if (!picked) return 'cancelled';
  // before it is read: a huge one would end the app
  demandFits(picked.size);
  return uploadFile(picked.name, picked.mime, await files.readUri(picked.uri));
}

/** The original lies where no sign-out would clear it, so it goes at once. */
async function pageOf(original: string): Promise<string> {
  const { uri } = await realAttachPorts.toJpeg(original, SCAN_MAX_EDGE, SCAN_JPEG_QUALITY);
  if (uri !== original) files.removeUri(original);
  return uri;
}

/** The addresses of the pages of one scan. Without a scanner it is one photo. */
export async function scanPages(): Promise<string[]> {
  const outcome = await scanNative();
  const photo = outcome.kind === 'unavailable' && (await allowCamera()) ? await realAttachPorts.camera() : null;
  const pages: string[] = [];
  // one after the other: twenty decoded photos at once are too much for a small phone
  for (const original of outcome.kind === 'pages' ? outcome.uris : photo ? [photo.uri] : [])
    pages.push(await pageOf(original));
  return pages;
}

export const scanToFile = async (pages: readonly string[]): Promise<UploadFile> =>
  uploadFile(null, PDF, buildScanPdf(await Promise.all(pages.map((uri) => files.readUri(uri)))));
