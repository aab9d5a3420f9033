import { type CaptureView, heightAt } from './port';

export const captureView: CaptureView = async (view, width) => {
  const { captureRef } = await import('react-native-view-shot');
  const image = new Image();
  // the package finds a font's baseline with a picture of its own, which the page's reset would make a block
  const style = Object.assign(document.createElement('style'), { textContent: 'body > div > img { display: inline }' });
  document.head.append(style);
  image.src = await captureRef({ current: view }, { format: 'png', result: 'data-uri' }).finally(() => style.remove());
  await image.decode();
  const height = heightAt(width, image);
  const surface = new OffscreenCanvas(width, height).getContext('2d');
  if (!surface) throw new Error('surface');
  surface.drawImage(image, 0, 0, width, height);
  return { rgba: surface.getImageData(0, 0, width, height).data, width, height };
};
