import { heightAt, type Pixels } from './port';

/** Each new pixel is the mean of those that it covers, so that thin strokes turn grey and do not vanish. */
export function scalePixels(from: Pixels, width: number): Pixels {
  if (from.width === width) return from;
  const height = heightAt(width, from);
  const [source, rgba] = [from.rgba, new Uint8Array(width * height * 4).fill(255)];
  const [across, down] = [from.width / width, from.height / height];
  for (let y = 0, to = 0; y < height; y++) {
    const top = Math.floor(y * down);
    const bottom = Math.max(top + 1, Math.floor((y + 1) * down));
    for (let x = 0; x < width; x++, to += 4) {
      const first = Math.floor(x * across);
      const last = Math.max(first + 1, Math.floor((x + 1) * across));
      const covered = (bottom - top) * (last - first);
      for (let channel = 0; channel < 3; channel++) {
        let sum = 0;
        for (let row = top; row < bottom; row++)
          for (let column = first; column < last; column++)
            sum += source[(row * from.width + column) * 4 + channel] ?? 255;
        rgba[to + channel] = sum / covered;
      }
    }
  }
  return { rgba, width, height };
}
