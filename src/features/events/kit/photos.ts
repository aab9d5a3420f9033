import type { AttachPorts } from '@/ui/pick/attachPorts';
import { ACTIVITY_PHOTO_MAX_BYTES } from '@/ui/pick/pickActivityPhotos';
import { pickAttachment, type PickResult } from '@/ui/pick/pickAttachment';

export const PHOTOS_MAX = 5;
const PHOTO_MIMES = new Set(['image/jpeg', 'image/png']);

/** One photo of a form. */
export interface PhotoDraft {
  /** Also the client UUID of its upload. */
  readonly key: string;
  /** Null until the server has it. */
  readonly fileId: string | null;
  /** Null for one that came from the server. */
  readonly uri: string | null;
  readonly mime: string;
  readonly size: number;
}

export const storedPhoto = (fileId: string): PhotoDraft => ({
  key: fileId,
  fileId,
  uri: null,
  mime: 'image/jpeg',
  size: 0,
});

export function photoError({ mime, size }: Pick<PhotoDraft, 'mime' | 'size'>): 'file_type' | 'file_size' | null {
  if (!PHOTO_MIMES.has(mime)) return 'file_type';
  return size > 0 && size <= ACTIVITY_PHOTO_MAX_BYTES ? null : 'file_size';
}

export async function pickPhoto(
  source: 'camera' | 'library',
  ports: AttachPorts,
  mint: () => string,
): Promise<{ readonly ok: true; readonly photo: PhotoDraft } | Extract<PickResult, { ok: false }>> {
  const picked = await pickAttachment(source, ports).catch((): PickResult => ({ ok: false, error: 'file_type' }));
  if (!picked.ok) return picked;
  const { uri, mime, size } = picked.file;
  const error = photoError({ mime, size });
  return error ? { ok: false, error } : { ok: true, photo: { key: mint(), fileId: null, uri, mime, size } };
}

/** Under its old key a photo would get the refused file's id again. */
export const reuploadPicked = (photos: readonly PhotoDraft[], mint: () => string): readonly PhotoDraft[] =>
  photos.map((photo) => (photo.uri ? { ...photo, key: mint(), fileId: null } : photo));
