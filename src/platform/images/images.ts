import { File } from 'expo-file-system';
import { ImageManipulator, type ImageRef, SaveFormat } from 'expo-image-manipulator';

import { files } from '../files/files';
import { wholeJpeg } from '../files/wholeJpeg';
import { draw as drawInView } from '../stamp/stamp';
import { fitWithin } from './fitWithin';
import type { Images } from './port';

/** The first byte of a PNG, a WebP and a GIF. */
const MAY_BE_CLEAR = new Set([0x89, 0x52, 0x47]);

async function draw(source: string | ImageRef, size?: { width: number; height: number }): Promise<ImageRef> {
  const context = ImageManipulator.manipulate(source);
  try {
    return await (size ? context.resize(size) : context).renderAsync();
  } finally {
    context.release();
  }
}

function mayBeClear(uri: string): boolean {
  const handle = new File(uri).open();
  try {
    return MAY_BE_CLEAR.has(handle.readBytes(1)[0] ?? 0);
  } finally {
    handle.close();
  }
}

/**
 * A JPEG turns what is transparent black, and a signature into a black box; the image package has no ground to draw on.
 * Null for a photo.
 */
async function onWhite(source: string, image: ImageRef): Promise<ImageRef | null> {
  if (!mayBeClear(source)) return null;
  const { uri, width, height } = await image.saveAsync({ format: SaveFormat.PNG });
  try {
    const drawn = await drawInView(uri, { width, height, quality: 1 });
    try {
      return await draw(drawn);
    } finally {
      files.removeUri(drawn);
    }
  } finally {
    files.removeUri(uri);
  }
}

export const images: Images = {
  async toJpeg(uri, longEdge, quality) {
    // a photo of 12 megapixels takes 48 MB once it is decoded: once is enough, and it goes as soon as it can
    const held = [await draw(uri)];
    const last = () => held.at(-1) as ImageRef;
    try {
      const size = fitWithin(last(), longEdge);
      if (size) held.push(await draw(last(), size));
      const white = await onWhite(uri, last()).catch(() => null);
      if (white) held.push(white);
      const saved = await last().saveAsync({ compress: quality, format: SaveFormat.JPEG });
      return { uri: await wholeJpeg(saved.uri), width: saved.width, height: saved.height };
    } finally {
      for (const image of held) image.release();
    }
  },
};
