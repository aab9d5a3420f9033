import { crc32, deflateSync } from 'node:zlib';

const [WIDTH, HEIGHT] = [428, 270];
const PALETTE = Buffer.from('e3eff41f6e8c928b80', 'hex');
/** Start, top, width, height and colour: a band, a photo and three lines of writing. */
const BOXES = [
  [0, 0, WIDTH, 48, 1],
  [24, 76, 120, 160, 2],
  [168, 90, 220, 16, 1],
  [168, 136, 170, 12, 2],
  [168, 176, 196, 12, 2],
] as const;

function chunk(type: string, data: Buffer): Buffer {
  const named = Buffer.concat([Buffer.from(type), data]);
  const whole = Buffer.alloc(named.length + 8);
  whole.writeUInt32BE(data.length);
  named.copy(whole, 4);
  whole.writeUInt32BE(crc32(named), named.length + 4);
  return whole;
}

/** A PNG that looks like an identity card from afar. */
export function sampleIdCard(): Buffer {
  const stride = WIDTH + 1; // each line begins with its filter
  const lines = Buffer.alloc(stride * HEIGHT);
  for (const [x, top, width, height, colour] of BOXES) {
    for (let y = top; y < top + height; y++) lines.fill(colour, y * stride + 1 + x, y * stride + 1 + x + width);
  }
  const head = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 3, 0, 0, 0]);
  head.writeUInt32BE(WIDTH);
  head.writeUInt32BE(HEIGHT, 4);
  return Buffer.concat([
    Buffer.from('89504e470d0a1a0a', 'hex'),
    chunk('IHDR', head),
    chunk('PLTE', PALETTE),
    chunk('IDAT', deflateSync(lines)),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}
