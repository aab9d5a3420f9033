import { toBase64 } from '@/ui/paper/toBase64';

import { joinBytes, lowHigh, type MonoBitmap } from './monoBitmap';

const SIGNATURE = [0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a];
const fourBytes = (n: number) => [n >>> 24, (n >>> 16) & 0xff, (n >>> 8) & 0xff, n & 0xff];

function crc32(bytes: Uint8Array): number {
  let crc = ~0;
  for (const byte of bytes) {
    crc ^= byte;
    for (let bit = 0; bit < 8; bit++) crc = (crc >>> 1) ^ (crc & 1 ? 0xed_b8_83_20 : 0);
  }
  return ~crc;
}

function adler32(bytes: Uint8Array): number {
  let [low, high] = [1, 0];
  for (const byte of bytes) {
    low = (low + byte) % 65_521;
    high = (high + low) % 65_521;
  }
  return (high << 16) | low;
}

function block(name: string, data: ArrayLike<number>): Uint8Array {
  const named = joinBytes([Array.from(name, (letter) => letter.charCodeAt(0)), data]);
  return joinBytes([fourBytes(data.length), named, fourBytes(crc32(named))]);
}

/** The dots as the printer gets them: a PNG of one bit a pixel, each row stored as it is. */
export function bitmapPreviewUri({ bits, width, height, bytesPerRow }: MonoBitmap): string {
  const rows = Array.from({ length: height }, (_, y) =>
    joinBytes([[0], bits.subarray(y * bytesPerRow, (y + 1) * bytesPerRow).map((byte) => ~byte)]),
  );
  const stored = rows.flatMap((row, y) => [
    [Number(y === height - 1), ...lowHigh(row.length), ...lowHigh(~row.length)],
    row,
  ]);
  const png = joinBytes([
    SIGNATURE,
    block('IHDR', [...fourBytes(width), ...fourBytes(height), 1, 0, 0, 0, 0]),
    block('IDAT', joinBytes([[0x78, 0x01], ...stored, fourBytes(adler32(joinBytes(rows)))])),
    block('IEND', []),
  ]);
  return `data:image/png;base64,${toBase64(png)}`;
}
