import { type Failure, failureOf, localFailure } from '@/core/feature/failureOf';
import type { PathSource } from '@/core/feature/pathSource';
import { perOwner } from '@/core/feature/perOwner';
import { realReadPorts } from '@/core/feature/readPorts';
import type { Road } from '@/core/feature/roads';
import { sumOf } from '@/core/format/sumOf';
import { putByIntent } from '@/core/net/putByIntent';
import { uploadFileOnline } from '@/core/sync/uploads/fileTransfer';
import type { MediaPutOptions } from '@/core/sync/uploads/mediaPut';

import { ATTACHMENT_PURPOSE, isVideoMime, type KeyedFile, type PickedMedia, readyPutTimeoutMs } from './fileLimits';

/** Weighted by bytes, so that a large video moves the bar as much as it takes. */
function batchProgress(sizes: readonly number[], index: number, fraction: number): number {
  const weigh = (some: readonly number[]) => sumOf(some, (size) => Math.max(1, size));
  const sent = weigh(sizes.slice(0, index)) + Math.max(1, sizes[index] ?? 1) * Math.min(1, Math.max(0, fraction));
  return sizes.length > 0 ? Math.min(1, sent / weigh(sizes)) : 0;
}

export type Uploaded = { readonly kind: 'ok'; readonly ids: readonly string[] } | Failure;

/** Whatever became of the bytes, the change that names them was not sent. */
export function uploadFailure(error: unknown): Failure {
  const { kind, code } = failureOf(error);
  return kind === 'offline'
    ? localFailure(kind)
    : localFailure('error', code === 'timeout' ? 'upload_timeout' : 'upload_failed');
}

/** The ids of files that have arrived, by their key. */
const arrived = perOwner(() => new Map<string, string>());

/** Whoever sends again after a lost answer waits for the change alone, and not for 50 MB once more. */
export async function uploadOnce(file: Parameters<typeof uploadFileOnline>[0]): Promise<string> {
  const ids = arrived();
  const id = ids.get(file.clientUuid) ?? (await uploadFileOnline(file));
  ids.set(file.clientUuid, id);
  return id;
}

/** One after the other, while the employee waits. Never fails. */
export async function uploadAll(picked: readonly KeyedFile[], onProgress?: (share: number) => void): Promise<Uploaded> {
  if (picked.length > 0 && !realReadPorts.isOnline()) return localFailure('offline');
  const sizes = picked.map(({ size }) => size);
  const ids: string[] = [];
  try {
    for (const [at, { key, uri, mime, size }] of picked.entries()) {
      const tell = (share: number) => onProgress?.(batchProgress(sizes, at, share));
      tell(0);
      const streamed = isVideoMime(mime) && { stream: { onProgress: tell }, timeoutMs: readyPutTimeoutMs(size) };
      ids.push(await uploadOnce({ clientUuid: key, purpose: ATTACHMENT_PURPOSE, uri, mime, size, ...streamed }));
    }
    return { kind: 'ok', ids };
  } catch (error) {
    return uploadFailure(error);
  }
}

/** The files of a change go first, and it names them. */
export const afterUpload =
  (write: Road, upload: () => Promise<{ readonly kind: 'ok'; readonly body: object } | Failure>): Road =>
  async (method, path, body) => {
    const uploaded = await upload();
    if (uploaded.kind !== 'ok') return uploaded;
    const outcome = await write(method, path, { ...body, ...uploaded.body });
    if (outcome.kind === 'invalid') arrived().clear(); // it may be a file that was refused
    return outcome;
  };

/** A large file by intent and PUT; the change that follows names it by its path. */
export const putLargeFile = (
  { write }: Pick<PathSource, 'write'>,
  base: string,
  body: object,
  file: PickedMedia,
  options: MediaPutOptions = {},
) =>
  putByIntent((path, intent) => write('POST', path, intent, { quiet: true }), `${base}/intent`, body, file, {
    ...options,
    timeoutMs: readyPutTimeoutMs(file.size),
  });
