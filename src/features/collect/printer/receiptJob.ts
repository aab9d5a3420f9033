import type { PaperWidth } from '../papers/receiptLines';
import { joinBytes, lowHigh, type MonoBitmap } from './monoBitmap';

export type PrintMode = 'raster' | 'column';

const [ESC, GS, LINE_FEED] = [0x1b, 0x1d, 0x0a];
const STRIPE = 24;
const BAND = 128;

/** GS v 0. Its width counts bytes. */
function rasterBytes({ bits, height, bytesPerRow }: MonoBitmap): Uint8Array {
  const parts: ArrayLike<number>[] = [];
  for (let top = 0; top < height; top += BAND) {
    const rows = Math.min(BAND, height - top);
    parts.push(
      [GS, 0x76, 0x30, 0, ...lowHigh(bytesPerRow), ...lowHigh(rows)],
      bits.subarray(top * bytesPerRow, (top + rows) * bytesPerRow),
    );
  }
  return joinBytes(parts);
}

/** ESC * 33, for printers that know no raster. Its width counts dots. */
function columnBytes({ bits, width, height, bytesPerRow }: MonoBitmap): Uint8Array {
  const parts: ArrayLike<number>[] = [[ESC, 0x33, STRIPE]];
  for (let top = 0; top < height; top += STRIPE) {
    const columns = new Uint8Array(width * 3);
    for (let row = 0; row < Math.min(STRIPE, height - top); row++) {
      for (let x = 0; x < width; x++) {
        if (!((bits[(top + row) * bytesPerRow + (x >> 3)] ?? 0) & (0x80 >> (x & 7)))) continue;
        const at = x * 3 + (row >> 3);
        columns[at] = (columns[at] ?? 0) | (0x80 >> (row & 7));
      }
    }
    parts.push([ESC, 0x2a, 33, ...lowHigh(width)], columns, [LINE_FEED]);
  }
  return joinBytes([...parts, [ESC, 0x32]]);
}

/** Reset, the picture, a feed of four lines, and a cut on wide paper: pocket printers have no knife. */
export const receiptJob = (bitmap: MonoBitmap, { paper, mode }: { paper: PaperWidth; mode: PrintMode }): Uint8Array =>
  joinBytes([
    [ESC, 0x40],
    mode === 'column' ? columnBytes(bitmap) : rasterBytes(bitmap),
    [ESC, 0x64, 4],
    paper === 80 ? [GS, 0x56, 0x42, 0] : [],
  ]);

export function chunks(job: Uint8Array, maxLen: number): number[][] {
  const size = Math.max(20, Math.floor(maxLen));
  return Array.from({ length: Math.ceil(job.length / size) }, (_, n) => [...job.subarray(n * size, (n + 1) * size)]);
}
