/*
 * Joins the social feature to the device: it chooses photos and videos, takes pictures, re-encodes
 * JPEGs, cuts a still from a video and puts files on an upload link. Picked files, camera shots
 * and video frames pass through one conversion, so the rest of the feature sees one shape. Two
 * hooks hand out these ports, unless the social environment supplies its own.
 */
import { cryptoUuid } from '@/core/storage/randomValues';
import { putMediaWithProgress } from '@/core/sync/uploads/mediaPut';
import { files } from '@/platform/files/files';
import { images } from '@/platform/images/images';
import { pickers } from '@/platform/pickers/pickers';
import type { ChosenFile } from '@/platform/pickers/port';
import { videoFrame } from '@/platform/video/videoFrame';
import { allowCamera } from '@/ui/pick/allowCamera';

import type { MediaKind, PickedMedia, SocialMediaPort, SocialUploadPort } from '../data/mediaPorts';
import { useSocialEnv } from '../data/socialEnv';
import { VIDEO_MAX_BYTES } from './limits';

/**
 * A width or height of 0 becomes null, while an unknown byte size becomes 0. Duration goes from
 * milliseconds to seconds with one decimal: 12340 ms gives 123 tenths, so 12.3, and whatever
 * rounds to 0 turns into null.
 */
const toPicked = (kind: MediaKind, file: ChosenFile): PickedMedia => ({
  uri: file.uri,
  mime: file.mime ?? (kind === 'image' ? 'image/jpeg' : 'video/mp4'),
  size: file.size ?? files.sizeOfUri(file.uri) ?? 0,
  width: file.width || null,
  height: file.height || null,
  duration: Math.max(0, Math.round((file.durationMs ?? 0) / 100)) / 10 || null,
  name: file.name,
});

const realSocialUpload: SocialUploadPort = { put: putMediaWithProgress, uuid: cryptoUuid };

const realSocialMedia: SocialMediaPort = {
  async pick(kind, limit) {
    const chosen = await pickers.chooseMedia({ kinds: [kind], limit, maxBytes: VIDEO_MAX_BYTES });
    return chosen.slice(0, limit).map((file) => toPicked(kind, file));
  },
  camera: async () => ((await allowCamera()) ? await pickers.takePhoto({}) : []).map((file) => toPicked('image', file)),
  async toJpeg(uri, longEdge, quality) {
    const made = await images.toJpeg(uri, longEdge, quality);
    return { ...made, size: files.sizeOfUri(made.uri) ?? 0 };
  },
  async frame(video, seconds, maxWidth) {
    const uri = await videoFrame(video, seconds, maxWidth);
    // The nulls make toPicked measure the file itself and label it as a JPEG.
    return uri ? toPicked('image', { uri, mime: null, size: null, name: null }) : null;
  },
  discard(uri) {
    try {
      files.removeUri(uri);
    } catch {
      // it lies in the cache, which a sign-out empties
    }
  },
};

export const useSocialUpload = (): SocialUploadPort => useSocialEnv()?.upload ?? realSocialUpload;
export const useSocialMedia = (): SocialMediaPort => useSocialEnv()?.media ?? realSocialMedia;
