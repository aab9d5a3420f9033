/*
 * Sends one file in two steps: it asks the API for an upload link, then puts the file there and
 * returns the public address that came with the link. Cancels, timeouts and failed puts come back
 * as outcome values, not as exceptions. Files that break the limits are refused before anything is
 * sent.
 */
import { type Failure, localFailure } from '@/core/feature/failureOf';
import { oneOf, recordOf, textOf } from '@/core/feature/parse';
import { MediaPutError, type MediaPutOptions } from '@/core/sync/uploads/mediaPut';

import { UPLOAD_URL_PATH } from '../data/apiPaths';
import type { MediaKind, PickedMedia, SocialUploadPort } from '../data/mediaPorts';
import type { SocialSource } from '../data/socialSource';
import { mediaKindOf, mediaRefusal, uploadTimeoutMs } from './limits';
import type { Refused } from './preparePhoto';

export type UploadFailure = Refused | { readonly kind: 'cancelled' } | { readonly kind: 'timeout' } | Failure;
export type UploadOutcome = { readonly kind: 'done'; readonly type: MediaKind; readonly url: string } | UploadFailure;

const CANCELLED = { kind: 'cancelled' } as const;
const UPLOAD_FAILED = localFailure('error', 'upload_failed');

/**
 * Both addresses are needed, one to put the file to and one to hand on; if either is missing the
 * upload fails.
 */
function parseTarget(body: unknown) {
  const answer = recordOf(body);
  const [uploadUrl, url] = [textOf(answer['upload_url']), textOf(answer['url'])];
  return uploadUrl && url ? { uploadUrl, url, type: oneOf(answer['type'], ['image', 'video']) } : null;
}

export async function uploadMedia(
  source: Pick<SocialSource, 'write'>,
  upload: SocialUploadPort,
  brandId: string,
  file: PickedMedia,
  options: MediaPutOptions = {},
): Promise<UploadOutcome> {
  const { mime, size } = file;
  const refusal = mediaRefusal(file);
  if (refusal) return { kind: 'refused', refusal };
  const isCancelled = () => options.signal?.aborted === true;

  // Runs at most twice. A 403 on the first put asks for a new link and starts over; a second 403
  // gives upload_failed.
  async function attempt(isFirst: boolean): Promise<UploadOutcome> {
    if (isCancelled()) return CANCELLED;
    // quiet, or every photo would load all lists again
    const asked = await source.write('POST', UPLOAD_URL_PATH, { brand_id: brandId, mime, size }, { quiet: true });
    if (isCancelled()) return CANCELLED;
    if (asked.kind === 'invalid') {
      const isTooBig = asked.fields.some(({ field }) => field === 'size');
      // The same type and size were accepted the first time, so on the second round an invalid
      // answer counts as a plain failure, not as a refusal of the file.
      return isFirst ? { kind: 'refused', refusal: isTooBig ? 'file_size' : 'file_type' } : UPLOAD_FAILED;
    }
    if (asked.kind !== 'ok') return asked;
    const target = parseTarget(asked.body);
    if (!target) return UPLOAD_FAILED;
    const { uploadUrl, url, type } = target;
    // The options are spread last, so a timeoutMs among them wins over the one worked out from the
    // size.
    const status = await upload
      .put(uploadUrl, file, { timeoutMs: uploadTimeoutMs(size), ...options })
      .catch((error: unknown) => (error instanceof MediaPutError ? error.kind : 'network'));
    // The signal is looked at before the status, so a put that ends with 200 after a cancel still
    // counts as cancelled.
    if (isCancelled() || status === 'aborted') return CANCELLED;
    if (status === 'timeout') return { kind: status };
    if (status === 'network') return localFailure('offline');
    if (status >= 200 && status < 300) return { kind: 'done', url, type: type ?? mediaKindOf(mime) ?? 'image' };
    // the link may have run out
    return isFirst && status >= 400 && status < 500 ? attempt(false) : UPLOAD_FAILED;
  }
  return attempt(true);
}
