import { MIB } from '@/core/format/formatBytes';

export const ATTACHMENT_PURPOSE = 'design_attachment';
export const ATTACHMENT_MAX_MB = 15;
export const REFERENCE_VIDEO_MAX_MB = 200;
export const READY_POST_MAX_MB = 500;
export const COMMENT_FILES_MAX = 6;
export const FIELD_FILES_MAX = 10;
export const READY_POST_FILES_MAX = 20;

export interface PickedMedia {
  readonly uri: string;
  readonly mime: string;
  /** In bytes; 0 when nobody can tell. */
  readonly size: number;
  readonly name: string;
}

/** `key` is made at the pick and is the upload's client UUID, so a second attempt stores no second file. */
export interface KeyedFile extends PickedMedia {
  readonly key: string;
}

export type FileRefusal = 'file_type' | 'file_size' | null;
type Measured = Pick<PickedMedia, 'mime' | 'size'>;

export function fileRefusal(
  { mime, size }: Measured,
  mimes: RegExp | readonly string[],
  maxBytes: number,
): FileRefusal {
  if (!(mimes instanceof RegExp ? mimes.test(mime) : mimes.includes(mime))) return 'file_type';
  return size > 0 && size <= maxBytes ? null : 'file_size';
}

export const isVideoMime = (mime: string): boolean => mime.startsWith('video/');
export const attachmentRefusal = (file: Measured) =>
  fileRefusal(file, ['image/jpeg', 'image/png', 'application/pdf'], ATTACHMENT_MAX_MB * MIB);
export const referenceFileRefusal = (file: Measured) =>
  isVideoMime(file.mime)
    ? fileRefusal(file, ['video/mp4', 'video/quicktime'], REFERENCE_VIDEO_MAX_MB * MIB)
    : attachmentRefusal(file);
/** The one limit that a file must stay below. */
export const readyPostRefusal = (file: Measured) => fileRefusal(file, /^(image|video)\//, READY_POST_MAX_MB * MIB - 1);
/** Why a boost's picture is refused. */
export const referenceRefusal = (file: Measured) =>
  file.mime.startsWith('image/') ? readyPostRefusal(file) : 'file_type';

export const readyPutTimeoutMs = (bytes: number): number =>
  Math.min(3_600_000, Math.max(600_000, 120_000 + 6000 * Math.ceil(Math.max(0, bytes) / MIB)));
