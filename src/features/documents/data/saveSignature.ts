import { createSender, type OnlineWrite } from '@/core/feature/onlineWrite';
import { files } from '@/platform/files/files';
import { images } from '@/platform/images/images';
import { pickers } from '@/platform/pickers/pickers';
import { toBase64 } from '@/ui/paper/toBase64';

import type { Drawing } from '../model/strokePath';

/** `refused`: what was drawn or photographed is no signature, or the camera may not be used. */
export type SaveResult = 'saved' | 'offline' | 'refused' | 'failed';

const LONG_EDGE = 900;

/** The new one takes the place of the old. */
export const signatureWrite = (body: object): OnlineWrite => ({
  method: 'POST',
  path: '/hr/signature',
  body,
  repeat: 'harmless',
});

async function post(body: object): Promise<SaveResult> {
  const end = await createSender()(signatureWrite(body));
  if (end.kind === 'done') return 'saved';
  if (end.kind !== 'refused') return 'offline';
  const { status } = end.failure;
  return status === 422 || status === 404 ? 'refused' : 'failed';
}

export const saveDrawnSignature = (drawing: Drawing): Promise<SaveResult> => post({ source: 'drawn', ...drawing });

/** Null when nothing was picked. Throws when the camera or the picker does not open. */
export async function savePhotoSignature(source: 'camera' | 'library'): Promise<SaveResult | null> {
  const isCamera = source === 'camera';
  if (isCamera && !(await pickers.allowCamera())) return 'refused';
  const [photo] = isCamera
    ? await pickers.takePhoto({ crop: true })
    : await pickers.choosePhotos({ crop: true, limit: 1 });
  if (!photo) return null;
  let image: string;
  try {
    const { uri } = await images.toJpeg(photo.uri, LONG_EDGE, 0.8);
    image = toBase64(await files.readUri(uri));
    files.removeUri(uri);
  } catch {
    return 'failed';
  }
  return post({ source: 'photo', mime: 'image/jpeg', image_base64: image });
}
