import { MIB } from '@/core/format/formatBytes';
import type { ViewContext } from '@/core/format/viewContext';
import { cryptoUuid } from '@/core/storage/randomValues';
import { files } from '@/platform/files/files';
import { pickers } from '@/platform/pickers/pickers';
import type { ChosenFile } from '@/platform/pickers/port';
import { allowCamera } from '@/ui/pick/allowCamera';
import { realAttachPorts } from '@/ui/pick/attachPorts';
import { pickAttachment, type PickKind } from '@/ui/pick/pickAttachment';

import {
  ATTACHMENT_MAX_MB,
  attachmentRefusal,
  isVideoMime,
  type KeyedFile,
  type PickedMedia,
  READY_POST_MAX_MB,
  REFERENCE_VIDEO_MAX_MB,
  referenceFileRefusal,
} from '../desk/fileLimits';

export type MediaSource = 'gallery' | 'camera' | 'files';

function mediaOf({ uri, mime, size, name, durationMs }: ChosenFile, fallback?: string): PickedMedia {
  const video = /\.mov$/i.test(name ?? uri) ? 'video/quicktime' : 'video/mp4';
  const type = mime ?? fallback ?? (durationMs ? video : 'image/jpeg');
  const ending = type === 'video/quicktime' ? 'mov' : (type.split('/')[1] ?? 'bin');
  return { uri, mime: type, size: size || (files.sizeOfUri(uri) ?? 0), name: name ?? `post.${ending}` };
}

async function taken(
  picking: Promise<readonly ChosenFile[]>,
  limit: number,
  fallback?: string,
): Promise<PickedMedia[]> {
  return (await picking).slice(0, limit).map((file) => mediaOf(file, fallback));
}

export const pickMedia = (kinds: readonly ('image' | 'video')[], limit: number, maxMb: number) =>
  taken(pickers.chooseMedia({ kinds, limit, maxBytes: maxMb * MIB }), limit);

export const pickFromFiles = (mimes: readonly string[], limit: number, maxMb: number) =>
  taken(pickers.chooseDocuments(mimes, { limit, maxBytes: maxMb * MIB }), limit, 'application/octet-stream');

/** Finished photos and videos, as they are. Like all of these, it rejects when the phone cannot read a file. */
export async function pickFrom(source: MediaSource, limit: number): Promise<PickedMedia[]> {
  if (source === 'gallery') return pickMedia(['image', 'video'], limit, READY_POST_MAX_MB);
  if (source === 'files') return pickFromFiles(['image/*', 'video/*'], limit, READY_POST_MAX_MB);
  return (await allowCamera().catch(() => false)) ? taken(pickers.recordVideo({ maxSeconds: 60 }), 1, 'video/mp4') : [];
}

/** A file, why it cannot be taken, or null when the employee has cancelled. */
export type Picked = { readonly file: KeyedFile } | { readonly refusal: string } | null;

/** A photo, a PDF or a short video that shows the designer what is meant. */
export async function pickReference({ t }: ViewContext, kind: PickKind | 'video'): Promise<Picked> {
  if (kind === 'video') {
    const [video] = await pickMedia(['video'], 1, REFERENCE_VIDEO_MAX_MB);
    if (!video) return null;
    const refusal = isVideoMime(video.mime) ? referenceFileRefusal(video) : 'file_type';
    if (!refusal) return { file: { ...video, key: cryptoUuid() } };
    return {
      refusal: t(refusal === 'file_size' ? 'design.video_too_large' : 'design.video_wrong_type', {
        mb: REFERENCE_VIDEO_MAX_MB,
      }),
    };
  }
  const result = await pickAttachment(kind, realAttachPorts);
  const refusal = result.ok ? attachmentRefusal(result.file) : result.error;
  if (result.ok && !refusal)
    return {
      file: {
        ...result.file,
        name: result.file.name ?? (kind === 'pdf' ? 'file.pdf' : 'photo.jpg'),
        key: cryptoUuid(),
      },
    };
  if (refusal === 'cancelled') return null;
  return {
    refusal: t(refusal === 'file_size' ? 'design.file_too_large' : 'services.error_file_type', {
      mb: ATTACHMENT_MAX_MB,
    }),
  };
}
