import { crc32, deflateSync } from 'node:zlib';

const [WIDTH, HEIGHT] = [320, 240];
const SIGNATURE = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);
const SKIES = [
  [31, 110, 140],
  [154, 107, 58],
  [106, 90, 168],
] as const;

function word(value: number): Buffer {
  const bytes = Buffer.alloc(4);
  bytes.writeUInt32BE(value);
  return bytes;
}

function chunk(name: string, data: Buffer): Buffer {
  const named = Buffer.concat([Buffer.from(name), data]);
  return Buffer.concat([word(data.length), named, word(crc32(named))]);
}

function draw(sky: readonly number[]): Buffer {
  const pixel = (x: number, y: number): readonly number[] => {
    if (y > 170 + 20 * Math.sin(x / 40)) return [235, 227, 214];
    return Math.hypot(x - 220, y - 70) < 28 ? [251, 240, 219] : sky.map((part) => part + (y >> 2));
  };
  const rows = Array.from({ length: HEIGHT }, (_, y) =>
    Buffer.from([0, ...Array.from({ length: WIDTH }, (__, x) => pixel(x, y)).flat()]),
  );
  const head = Buffer.concat([word(WIDTH), word(HEIGHT), Buffer.from([8, 2, 0, 0, 0])]);
  return Buffer.concat([
    SIGNATURE,
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(Buffer.concat(rows))),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

const drawn: Buffer[] = [];

/** A small PNG of a sun over hills, in one of three colours. */
export const samplePhoto = (n: number): Buffer => (drawn[n % 3] ??= draw(SKIES[n % 3] ?? SKIES[0]));
