/** Row after row from the top; the highest bit of a byte is its first dot, and a set bit is black. */
export interface MonoBitmap {
  readonly width: number;
  readonly height: number;
  readonly bytesPerRow: number;
  readonly bits: Uint8Array;
}

export const PAPER_DOTS = { 58: 384, 80: 576 } as const;

function trimBottom(bitmap: MonoBitmap): MonoBitmap {
  const { bits, bytesPerRow } = bitmap;
  let last = bits.length - 1;
  while (last > 0 && bits[last] === 0) last--;
  const height = Math.floor(last / bytesPerRow) + 1;
  return height === bitmap.height ? bitmap : { ...bitmap, height, bits: bits.slice(0, height * bytesPerRow) };
}

export function toBitmap(rgba: ArrayLike<number>, width: number, height: number, threshold = 170): MonoBitmap {
  const bytesPerRow = Math.ceil(width / 8);
  const bits = new Uint8Array(bytesPerRow * height);
  // in thousandths of a level and 255ths of opacity, so that a grey of exactly the threshold stays white
  const limit = threshold * 1000 * 255;
  for (let y = 0, at = 0; y < height; y++) {
    for (let x = 0; x < width; x++, at += 4) {
      const alpha = rgba[at + 3] ?? 0;
      const light = 299 * (rgba[at] ?? 0) + 587 * (rgba[at + 1] ?? 0) + 114 * (rgba[at + 2] ?? 0);
      if (light * alpha + 255_000 * (255 - alpha) >= limit) continue;
      const byte = y * bytesPerRow + (x >> 3);
      bits[byte] = (bits[byte] ?? 0) | (0x80 >> (x & 7));
    }
  }
  return trimBottom({ width, height, bytesPerRow, bits });
}

/** A whole ticket is too long to be spread into a list. */
export function joinBytes(parts: readonly ArrayLike<number>[]): Uint8Array {
  const all = new Uint8Array(parts.reduce((sum, { length }) => sum + length, 0));
  let at = 0;
  for (const part of parts) {
    all.set(part, at);
    at += part.length;
  }
  return all;
}

export const lowHigh = (n: number): number[] => [n & 0xff, (n >> 8) & 0xff];
