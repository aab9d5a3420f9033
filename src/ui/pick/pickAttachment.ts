import { type AttachedFile, fileError } from '@/core/feature/fileError';

import { type AttachPorts, PDF, type PickedFile } from './attachPorts';

export type PickKind = 'camera' | 'library' | 'pdf';
export type PickResult =
  | { readonly ok: true; readonly file: AttachedFile }
  | { readonly ok: false; readonly error: 'cancelled' | 'file_type' | 'file_size' };

/** No side of an attached photo is longer, in pixels. */
export const LONG_EDGE = 2048;
/** The first that makes the file small enough is taken. */
export const JPEG_QUALITY_LADDER = [0.7, 0.55, 0.4, 0.3] as const;

const refuse = (error: 'cancelled' | 'file_type' | 'file_size'): PickResult => ({ ok: false, error });

/** Only files of the app's own are ever sent. */
const underCache = (uri: string, cacheDir: string) => cacheDir !== '' && uri.startsWith(cacheDir);

/** Lets the user take or choose one file, and makes it fit to be sent. Rejects when the phone fails. */
export async function pickAttachment(kind: PickKind, ports: AttachPorts): Promise<PickResult> {
  const isPhoto = kind === 'camera' || kind === 'library';
  const picked: PickedFile | null = await (isPhoto ? ports[kind]() : ports.pdf());
  if (!picked) return refuse('cancelled');
  const named = picked.name ? { name: picked.name } : {};
  const { cacheDir } = ports;

  if (!isPhoto) {
    const file = { uri: picked.uri, mime: picked.mime, size: picked.size ?? 0, ...named };
    if (file.mime !== PDF) return refuse('file_type');
    const error = fileError(file) ?? (underCache(file.uri, cacheDir) ? null : 'file_type');
    return error ? refuse(error) : { ok: true, file };
  }
  if (picked.mime && !picked.mime.startsWith('image/')) return refuse('file_type');
  for (const quality of JPEG_QUALITY_LADDER) {
    const file = { ...(await ports.toJpeg(picked.uri, LONG_EDGE, quality)), mime: 'image/jpeg', ...named };
    if (!fileError(file) && underCache(file.uri, cacheDir)) return { ok: true, file };
  }
  return refuse('file_size');
}
