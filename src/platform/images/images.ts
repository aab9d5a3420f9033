import { ImageManipulator, type ImageRef, SaveFormat } from 'expo-image-manipulator';

import { fitWithin } from './fitWithin';
import type { Images } from './port';

async function draw(source: string | ImageRef, size?: { width: number; height: number }): Promise<ImageRef> {
  const context = ImageManipulator.manipulate(source);
  try {
    return await (size ? context.resize(size) : context).renderAsync();
  } finally {
    context.release();
  }
}

export const images: Images = {
  async toJpeg(uri, longEdge, quality) {
    // a photo of 12 megapixels takes 48 MB once it is decoded: once is enough, and it goes as soon as it can
    const held = [await draw(uri)];
    try {
      const [whole] = held as [ImageRef];
      const size = fitWithin(whole, longEdge);
      const image = size ? await draw(whole, size) : whole;
      if (size) held.push(image);
      const saved = await image.saveAsync({ compress: quality, format: SaveFormat.JPEG });
      return { uri: saved.uri, width: saved.width, height: saved.height };
    } finally {
      for (const image of held) image.release();
    }
  },
};
