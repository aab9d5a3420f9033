/*
 * Holds the limits on files, captions and carousels, and the small pure functions that apply them
 * to a file, a post type or a set of platforms.
 */
import type { MediaKind, PickedMedia } from '../data/mediaPorts';
import type { Platform } from '../data/platforms';
import type { PostType } from '../data/socialPost';

const MIB = 1024 * 1024;
const IMAGE_MIMES = new Set(['image/jpeg', 'image/png', 'image/webp']);
const VIDEO_MIMES = new Set(['video/mp4', 'video/quicktime', 'video/webm']);
const IMAGE_MAX_BYTES = 10 * MIB;
/**
 * Lower than the 10 MiB at which an image is refused: a photo between the two is still accepted
 * but gets converted.
 */
export const IMAGE_TARGET_BYTES = 8 * MIB;
export const VIDEO_MAX_BYTES = 300 * MIB;
export const CAPTION_MAX = { instagram: 2200, facebook: 63_206 } as const;
export const CAROUSEL_MIN = 2;
const CAROUSEL_MAX_IG = 10;
const CAROUSEL_MAX_FB = 20;
export const COLLABORATORS_MAX = 3;
/** Longest edge and quality, tried in this order. */
export const JPEG_STEPS = [
  [4096, 0.85],
  [3072, 0.8],
  [2048, 0.8],
  [1440, 0.8],
] as const;
const UPLOAD_BASE_MS = 120_000;
const UPLOAD_PER_MB_MS = 10_000;
const UPLOAD_MAX_MS = 1_800_000;
export const MAX_PARALLEL_UPLOADS = 2;

/**
 * 'carousel' counts for a feed post alone; `pickRoom` gives other types room for one file.
 */
export type PostFormat = 'single' | 'carousel';
type File = Pick<PickedMedia, 'mime' | 'size'>;

/**
 * "Image/JPEG; q=1" becomes "image/jpeg", so the sets above match.
 */
export const bareMime = (mime: string): string => mime.toLowerCase().replace(/;.*/, '').trim();

export function mediaKindOf(mime: string): MediaKind | null {
  if (IMAGE_MIMES.has(bareMime(mime))) return 'image';
  return VIDEO_MIMES.has(bareMime(mime)) ? 'video' : null;
}

/**
 * A size of zero or less is refused as 'file_size' too.
 */
export function mediaRefusal({ mime, size }: File): 'file_type' | 'file_size' | null {
  const kind = mediaKindOf(mime);
  if (!kind) return 'file_type';
  return size > 0 && size <= (kind === 'image' ? IMAGE_MAX_BYTES : VIDEO_MAX_BYTES) ? null : 'file_size';
}

/**
 * True for any image type outside the accepted three, whatever its size, and for accepted ones
 * above 8 MiB. A video is not converted.
 */
export const needsJpeg = ({ mime, size }: File): boolean =>
  bareMime(mime).startsWith('image/') && (!mediaKindOf(mime) || size > IMAGE_TARGET_BYTES);

/**
 * Instagram's lower limit rules as soon as it is among the platforms; an empty list gets
 * Facebook's.
 */
export const captionMax = (platforms: readonly Platform[]): number =>
  CAPTION_MAX[platforms.includes('instagram') ? 'instagram' : 'facebook'];
export const carouselMax = (platforms: readonly Platform[]): number =>
  platforms.includes('instagram') ? CAROUSEL_MAX_IG : CAROUSEL_MAX_FB;
export const pickKindFor = (type: PostType): MediaKind => (type === 'video' ? 'video' : 'image');

/** How many more files fit. */
export const pickRoom = (type: PostType, format: PostFormat, platforms: readonly Platform[], count: number): number =>
  Math.max(0, (type === 'feed' && format === 'carousel' ? carouselMax(platforms) : 1) - count);

/**
 * Two minutes plus ten seconds for each MiB begun, at most thirty minutes. 30 MiB gives 420,000
 * ms, and the cap is reached at 168 MiB.
 */
export const uploadTimeoutMs = (size: number): number =>
  Math.min(UPLOAD_MAX_MS, UPLOAD_BASE_MS + UPLOAD_PER_MB_MS * Math.ceil(Math.max(0, size) / MIB));
