import { keepPicked } from '../pickers/keepPicked';

/** Draws a picture at this size into a new file, and answers its address. */
export async function keepJpeg(picture: CanvasImageSource, width: number, height: number, quality: number) {
  const canvas = new OffscreenCanvas(width, height);
  const pen = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D;
  // a JPEG turns what is transparent black
  pen.fillStyle = '#FFFFFF';
  pen.fillRect(0, 0, width, height);
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(picture, 0, 0, width, height);
  const jpeg = await canvas.convertToBlob({ type: 'image/jpeg', quality });
  return keepPicked(new Uint8Array(await jpeg.arrayBuffer()), 'jpg');
}
