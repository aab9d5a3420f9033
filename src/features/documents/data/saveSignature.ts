import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { appApiWithin } from '@/core/feature/roads';
import { files } from '@/platform/files/files';
import { images } from '@/platform/images/images';
import { pickers } from '@/platform/pickers/pickers';
import { toBase64 } from '@/ui/paper/toBase64';

const LONG_EDGE = 900;

/** The new one takes the place of the old. `body`: a drawing, or what `photographSignature` gives. */
export const signatureWrite = (body: object): OnlineWrite => ({
  method: 'POST',
  path: '/hr/signature',
  body,
  repeat: 'harmless',
  via: appApiWithin(30_000), // a photo, on a slow line
});

/**
 * Null when nothing was picked; `refused` when the camera may not be used, `failed` when there is no picture to read. Throws
 * when the camera or the picker does not open.
 */
export async function photographSignature(
  source: 'camera' | 'library',
): Promise<{ readonly body: object } | 'refused' | 'failed' | null> {
  const isCamera = source === 'camera';
  if (isCamera && !(await pickers.allowCamera())) return 'refused';
  const [photo] = isCamera
    ? await pickers.takePhoto({ crop: true })
    : await pickers.choosePhotos({ crop: true, limit: 1 });
  if (!photo) return null;
  try {
    const { uri } = await images.toJpeg(photo.uri, LONG_EDGE, 0.8);
    const image = toBase64(await files.readUri(uri));
    files.removeUri(uri);
    return { body: { source: 'photo', mime: 'image/jpeg', image_base64: image } };
  } catch {
    return 'failed';
  }
}
