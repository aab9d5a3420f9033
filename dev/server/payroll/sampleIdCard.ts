import { png } from '../core/png';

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

/** A PNG that looks like an identity card from afar. */
export function sampleIdCard(): Buffer {
  const stride = WIDTH + 1; // each line begins with its filter
  const lines = Buffer.alloc(stride * HEIGHT);
  for (const [x, top, width, height, colour] of BOXES) {
    for (let y = top; y < top + height; y++) lines.fill(colour, y * stride + 1 + x, y * stride + 1 + x + width);
  }
  return png(WIDTH, HEIGHT, lines, PALETTE);
}
