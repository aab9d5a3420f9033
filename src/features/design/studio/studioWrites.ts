import type { Failure } from '@/core/feature/failureOf';
import { lookUp } from '@/core/feature/lookUp';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { numberOf, recordOf } from '@/core/feature/parse';
import { readNow } from '@/core/feature/readNow';
import { demandList } from '@/core/feature/repeat';
import { MIB } from '@/core/format/formatBytes';
import { tx, type ViewContext } from '@/core/format/viewContext';

import { studioRequestRead } from '../desk/apiPaths';
import type { StudioSource } from '../desk/designSource';
import { firstRefusal, refusalText, type RefusalRule } from '../desk/failureText';
import { fileRefusal, type KeyedFile, type PickedMedia } from '../desk/fileLimits';
import { afterUpload, uploadFailure, uploadOnce } from '../desk/uploads';

export const SHEET_TEXT_MAX = 2000;
export const VERSION_MAX_MB = 50;
export const VERSION_FILES_MAX = 20;
export const VERSION_MIMES: readonly string[] = [
  'image/jpeg',
  'image/png',
  'image/webp',
  'image/heic',
  'image/gif',
  'image/tiff',
  'image/svg+xml',
  'application/pdf',
  'application/postscript',
  'image/vnd.adobe.photoshop',
  'application/x-indesign',
  'application/zip',
  'font/otf',
  'font/ttf',
  'video/mp4',
  'video/quicktime',
  'video/webm',
];

const uploadTimeoutMs = (size: number): number =>
  Math.min(900_000, 120_000 + Math.ceil(Math.max(0, size) / MIB) * 10_000);

/** The picked files that may be delivered, behind the ones that are held, and why others were left out. */
export function addFinalFiles(
  { t }: ViewContext,
  held: readonly KeyedFile[],
  picked: readonly PickedMedia[],
  newKey: () => string,
) {
  const refusals = picked.map((file) => fileRefusal(file, VERSION_MIMES, VERSION_MAX_MB * MIB));
  const keyed = (file: PickedMedia): KeyedFile => ({ ...file, key: newKey() });
  const all = [...held, ...picked.filter((_, at) => !refusals[at]).map(keyed)];
  const kept = all.slice(0, VERSION_FILES_MAX);
  if (refusals.includes('file_size'))
    return { files: kept, error: t('design.deliver_large_on_web', { mb: VERSION_MAX_MB }) };
  if (refusals.includes('file_type')) return { files: kept, error: t('design.error_designer_file_type') };
  return {
    files: kept,
    error: all.length > kept.length ? t('design.ready_files_hint', { max: VERSION_FILES_MAX }) : null,
  };
}

/** The files' ids on the server, as members of the change that names them. */
async function uploadFor(
  picked: readonly KeyedFile[],
  purpose: 'design_version' | 'design_delivery_photo',
  named: (ids: readonly string[]) => object,
  onProgress?: (done: number | null) => void,
): Promise<{ readonly kind: 'ok'; readonly body: object } | Failure> {
  const ids: string[] = [];
  try {
    for (const { key, uri, mime, size } of picked) {
      onProgress?.(ids.length);
      ids.push(
        await uploadOnce({
          clientUuid: key,
          purpose,
          uri,
          mime,
          size,
          ...(purpose === 'design_version' && { timeoutMs: uploadTimeoutMs(size) }),
        }),
      );
    }
    return { kind: 'ok', body: named(ids) };
  } catch (error) {
    return uploadFailure(error);
  } finally {
    onProgress?.(null);
  }
}

export function studioWrites(source: StudioSource, id: string) {
  const post = (action: string, body: object): OnlineWrite => ({
    method: 'POST',
    path: studioRequestRead(id, action),
    body,
    repeat: 'harmless', // a step of the request: it is there, or the next one is offered
    via: source.write,
  });
  return {
    accept: (day: string | null, note: string) =>
      post('accept', { confirmed_by_date: day, ...(note.trim() && { note: note.trim() }) }),
    newVersion(
      version: number,
      picked: readonly KeyedFile[],
      typed: string,
      onProgress: (done: number | null) => void,
    ): OnlineWrite {
      const message = typed.trim();
      const named = (ids: readonly string[]) => ({ file_ids: ids, ...(message && { message }) });
      return {
        ...post('versions', named(picked.map(({ key }) => key))),
        repeat: {
          about: `${id} ${version}`,
          isOnly: true,
          key: 'client_uuid',
          says: { message, files: picked.map(({ size }) => ({ size })) },
          async read() {
            const versions = demandList(await readNow(source, studioRequestRead(id), recordOf), 'versions');
            return versions.find(({ version_no: no }) => no === version);
          },
        },
        via: afterUpload(source.write, () => uploadFor(picked, 'design_version', named, onProgress)),
      };
    },
    deliver: (version: number) => post('deliver', { version_no: version }),
    markDone: () => post('done', {}),
    printSent: () => post('print', { step: 'sent' }),
    printDelivered: (photos: readonly KeyedFile[]): OnlineWrite => ({
      ...post('print', { step: 'delivered' }),
      via: afterUpload(source.write, () =>
        uploadFor(photos, 'design_delivery_photo', ([photo]) => ({ photo_file_id: photo })),
      ),
    }),
  };
}

/** The one refusal that keeps a sheet open: the text can be made shorter there. */
export function sheetFieldError({ t }: ViewContext, { fields, details }: Failure): string | null {
  const isLong = fields.some(({ field, code }) => (field === 'note' || field === 'message') && code === 'too_long');
  return isLong ? t('services.error_too_long', { max: numberOf(details['max']) ?? SHEET_TEXT_MAX }) : null;
}

const BY_CODE = {
  not_ready_post: 'design.error_not_ready_post',
  not_open: 'design.error_not_open',
  not_announced: 'design.error_not_announced',
  upload_timeout: 'design.error_upload_timeout',
} as const;
const BY_FIELD: readonly RefusalRule[] = [
  ['confirmed_by_date', 'in_past', 'design.error_date_in_past'],
  ['size', 'too_large', 'design.deliver_large_on_web'],
];

/** Null leaves it to the shared words. */
export function studioRefusal(ctx: ViewContext, failure: Failure): string | null {
  const tooLong = sheetFieldError(ctx, failure);
  if (tooLong) return tooLong;
  if (failure.kind === 'not_found') return ctx.t('design.error_request_gone');
  const key =
    lookUp(BY_CODE, failure.code) ??
    lookUp(BY_CODE, failure.details['reason']) ??
    firstRefusal(failure.fields, BY_FIELD);
  return tx(ctx, key, { mb: VERSION_MAX_MB }) ?? refusalText(ctx, failure);
}
