import { files } from '../files/files';
import { keepJpeg } from '../web/keepJpeg';
import { fitWithin } from './fitWithin';
import type { Images } from './port';

export const images: Images = {
  async toJpeg(uri, longEdge, quality) {
    const picture = await createImageBitmap(new Blob([(await files.readUri(uri)) as Uint8Array<ArrayBuffer>]));
    try {
      const { width, height } = fitWithin(picture, longEdge) ?? picture;
      return { uri: await keepJpeg(picture, width, height, quality), width, height };
    } finally {
      picture.close();
    }
  },
};
