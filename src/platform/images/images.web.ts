import { files } from '../files/files';
import { keepPicked } from '../pickers/keepPicked';
import { fitWithin } from './fitWithin';
import type { Images } from './port';

export const images: Images = {
  async toJpeg(uri, longEdge, quality) {
    const picture = await createImageBitmap(new Blob([(await files.readUri(uri)) as Uint8Array<ArrayBuffer>]));
    const { width, height } = fitWithin(picture, longEdge) ?? picture;
    const canvas = new OffscreenCanvas(width, height);
    const pen = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D;
    pen.imageSmoothingQuality = 'high';
    pen.drawImage(picture, 0, 0, width, height);
    picture.close();
    const jpeg = await canvas.convertToBlob({ type: 'image/jpeg', quality });
    return keepPicked(new Uint8Array(await jpeg.arrayBuffer()), 'jpg');
  },
};
