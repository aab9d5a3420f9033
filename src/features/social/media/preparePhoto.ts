/*
 * Passes a suitable photo through untouched, and otherwise makes JPEGs of falling size and quality
 * until one fits the target.
 */
import type { PickedMedia, SocialMediaPort } from '../data/mediaPorts';
import { IMAGE_TARGET_BYTES, JPEG_STEPS, needsJpeg } from './limits';

export interface Refused {
  readonly kind: 'refused';
  readonly refusal: 'file_type' | 'file_size' | 'convert';
}
/** `converted`: the file is a new one, and the caller's to discard. */
export type PhotoPrep = { readonly kind: 'ok'; readonly file: PickedMedia; readonly converted: boolean } | Refused;
export type JpegPort = Pick<SocialMediaPort, 'toJpeg' | 'discard'>;

export async function preparePhoto(file: PickedMedia, jpeg: JpegPort): Promise<PhotoPrep> {
  if (!needsJpeg(file)) return { kind: 'ok', file, converted: false };
  for (const [longEdge, quality] of JPEG_STEPS) {
    // Each step starts again from the picked file, so losses do not add up. A failed conversion
    // ends the loop without trying smaller steps.
    const made = await jpeg.toJpeg(file.uri, longEdge, quality).catch(() => null);
    if (!made) return { kind: 'refused', refusal: 'convert' };
    if (made.size > 0 && made.size <= IMAGE_TARGET_BYTES) {
      // "a.heic" becomes "a.jpg" and "scan" becomes "scan.jpg"; an empty name stays as it is.
      const name = file.name && file.name.replace(/(\.[^.]*)?$/, '.jpg');
      return { kind: 'ok', converted: true, file: { ...file, ...made, mime: 'image/jpeg', name } };
    }
    // Too large or empty: its file is dropped before the next step makes another.
    jpeg.discard(made.uri);
  }
  return { kind: 'refused', refusal: 'file_size' };
}
