import type { PhotoPorts, PickedFile } from './attachPorts';
import { JPEG_QUALITY_LADDER, LONG_EDGE } from './pickAttachment';

export const ACTIVITY_PHOTO_MAX_BYTES = 5_242_880;

export interface ActivityPhoto {
  readonly uri: string;
  readonly mime: 'image/jpeg';
  readonly size: number;
}

/** Null for what is no picture, or stays too large. */
async function fit({ uri, mime }: PickedFile, { toJpeg, cacheDir }: PhotoPorts): Promise<ActivityPhoto | null> {
  if (mime && !mime.startsWith('image/')) return null;
  try {
    for (const quality of JPEG_QUALITY_LADDER) {
      const jpeg = await toJpeg(uri, LONG_EDGE, quality);
      const isOwn = cacheDir !== '' && jpeg.uri.startsWith(cacheDir);
      if (isOwn && jpeg.size > 0 && jpeg.size <= ACTIVITY_PHOTO_MAX_BYTES) return { ...jpeg, mime: 'image/jpeg' };
    }
  } catch {
    // a picture that the phone cannot read
  }
  return null;
}

/** Lets the employee take a photo or choose up to `max`, and makes them fit to be sent. */
export async function pickActivityPhotos(
  source: 'camera' | 'library',
  max: number,
  ports: PhotoPorts,
): Promise<{ readonly files: readonly ActivityPhoto[]; readonly skipped: number }> {
  if (max <= 0) return { files: [], skipped: 0 };
  const taken = source === 'camera' ? await ports.camera() : null;
  const picked = source === 'camera' ? (taken ? [taken] : []) : (await ports.libraryMany(max)).slice(0, max);
  const files: ActivityPhoto[] = [];
  for (const photo of picked) {
    // one after the other: two large pictures at once are too much for a small phone
    const file = await fit(photo, ports);
    if (file) files.push(file);
  }
  return { files, skipped: picked.length - files.length };
}
