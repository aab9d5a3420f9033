import { png } from './png';

const [WIDTH, HEIGHT] = [320, 240];
const SKIES = [
  [31, 110, 140],
  [154, 107, 58],
  [106, 90, 168],
] as const;

function draw(sky: readonly number[]): Buffer {
  const pixel = (x: number, y: number): readonly number[] => {
    if (y > 170 + 20 * Math.sin(x / 40)) return [235, 227, 214];
    return Math.hypot(x - 220, y - 70) < 28 ? [251, 240, 219] : sky.map((part) => part + (y >> 2));
  };
  const rows = Array.from({ length: HEIGHT }, (_, y) =>
    Buffer.from([0, ...Array.from({ length: WIDTH }, (__, x) => pixel(x, y)).flat()]),
  );
  return png(WIDTH, HEIGHT, Buffer.concat(rows));
}

const drawn: Buffer[] = [];

/** A small PNG of a sun over hills, in one of three colours. */
export const samplePhoto = (n: number): Buffer => (drawn[n % 3] ??= draw(SKIES[n % 3] ?? SKIES[0]));
