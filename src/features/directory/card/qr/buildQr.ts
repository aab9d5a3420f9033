/*
 * Builds one QR symbol for a given version and mask. The fixed patterns and the information bits
 * are drawn first, and the data then runs through the cells that are still null, so this order is
 * what keeps data off the patterns. The caller must pick a version that holds the bytes; trying
 * masks and choosing among them is also its work.
 */
import { bitsOf, codewords } from './codewords';

export interface QrSymbol {
  readonly version: number;
  readonly size: number;
  readonly mask: number;
  /** Row, then column; true is dark. */
  readonly modules: readonly (readonly boolean[])[];
}

/** Centres of the alignment patterns, by version. */
const ALIGNMENT = [[], [6, 18], [6, 22], [6, 26], [6, 30], [6, 34], [6, 22, 38], [6, 24, 42], [6, 26, 46], [6, 28, 50]];

/**
 * Takes row, then column; a cell is flipped where the result is 0. The position in the list is the
 * mask number written into the symbol, so the order is fixed.
 */
export const MASKS: readonly ((i: number, j: number) => number)[] = [
  (i, j) => (i + j) % 2,
  (i) => i % 2,
  (_, j) => j % 3,
  (i, j) => (i + j) % 3,
  (i, j) => (Math.floor(i / 2) + Math.floor(j / 3)) % 2,
  (i, j) => ((i * j) % 2) + ((i * j) % 3),
  (i, j) => (((i * j) % 2) + ((i * j) % 3)) % 2,
  (i, j) => (((i + j) % 2) + ((i * j) % 3)) % 2,
];

/** The data, followed by its BCH remainder. */
function withRemainder(data: number, generator: number, degree: number): number {
  let rest = data;
  // When the top bit is set the generator is subtracted by XOR, which keeps the rest within the
  // degree. Mask 5 leaves 220, so its word is 5120 + 220 = 5340 before the final XOR.
  for (let step = 0; step < degree; step++) rest = (rest << 1) ^ ((rest >> (degree - 1)) * generator);
  return (data << degree) | rest;
}

/** Level M is 00, so the data is the mask alone. */
export const formatBits = (mask: number): number => withRemainder(mask, 1335, 10) ^ 21_522;
export const versionBits = (version: number): number => withRemainder(version, 7973, 12);

type Draw = (row: number, column: number, isDark: boolean) => void;

function drawPatterns(draw: Draw, version: number, size: number): void {
  function rings(row: number, column: number, reach: number, light: readonly number[]): void {
    for (let i = -reach; i <= reach; i++) {
      for (let j = -reach; j <= reach; j++)
        draw(row + i, column + j, !light.includes(Math.max(Math.abs(i), Math.abs(j))));
    }
  }
  // Runs across the finders too, so it must come before the rings that overwrite it there.
  for (let at = 0; at < size; at++) {
    draw(6, at, at % 2 === 0);
    draw(at, 6, at % 2 === 0);
  }
  // A reach of 4 includes the light separator around the finder; the part off the grid is dropped
  // by draw.
  rings(3, 3, 4, [2, 4]);
  rings(3, size - 4, 4, [2, 4]);
  rings(size - 4, 3, 4, [2, 4]);
  const centres: readonly number[] = ALIGNMENT[version - 1] ?? [];
  for (const row of centres) {
    for (const column of centres) {
      // Version 2 has centres 6 and 18: three of the four pairs fall on finders, and only 18, 18
      // is drawn.
      const isOnFinder = Math.min(row, column) === 6 && [6, size - 7].includes(Math.max(row, column));
      if (!isOnFinder) rings(row, column, 2, [1]);
    }
  }
}

function drawInformation(draw: Draw, { version, size, mask }: Omit<QrSymbol, 'modules'>): void {
  for (let bit = 0; bit < 15; bit++) {
    const isDark = ((formatBits(mask) >> bit) & 1) === 1;
    // around the first finder, over the timing patterns; then shared by the other two
    if (bit < 8) draw(bit < 6 ? bit : bit + 1, 8, isDark);
    else draw(8, bit === 8 ? 7 : 14 - bit, isDark);
    if (bit < 8) draw(8, size - 1 - bit, isDark);
    else draw(size - 15 + bit, 8, isDark);
  }
  draw(size - 8, 8, true);
  if (version < 7) return;
  for (let bit = 0; bit < 18; bit++) {
    const [near, far] = [Math.floor(bit / 3), size - 11 + (bit % 3)];
    const isDark = ((versionBits(version) >> bit) & 1) === 1;
    draw(near, far, isDark);
    draw(far, near, isDark);
  }
}

export function buildQr(bytes: readonly number[], version: number, mask: number): QrSymbol {
  const size = 17 + 4 * version;
  // null: still free for data
  const grid = Array.from({ length: size }, () => Array.from({ length: size }, (): boolean | null => null));
  const draw: Draw = (row, column, isDark) => {
    const line = grid[row];
    if (line && column >= 0 && column < size) line[column] = isDark;
  };
  drawPatterns(draw, version, size);
  drawInformation(draw, { version, size, mask });

  const bits = codewords(bytes, version)
    .map((word) => bitsOf(word, 8))
    .join('');
  let next = 0;
  // Columns go in pairs from the right, up and down in turn. After edge 8 comes 5, which steps
  // over the timing column 6.
  for (let edge = size - 1, isUpwards = true; edge > 0; edge -= edge === 8 ? 3 : 2, isUpwards = !isUpwards) {
    for (let step = 0; step < 2 * size; step++) {
      const [row, column] = [isUpwards ? size - 1 - (step >> 1) : step >> 1, edge - (step & 1)];
      // Cells left after the last bit count as 0 and are masked all the same.
      if (grid[row]?.[column] === null)
        draw(row, column, (bits[next++] === '1') !== (MASKS[mask]?.(row, column) === 0));
    }
  }
  return { version, size, mask, modules: grid.map((line) => line.map(Boolean)) };
}
