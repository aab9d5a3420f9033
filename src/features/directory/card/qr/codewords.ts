const QR_MAX_VERSION = 10;

/** Level M, by version: the correction codewords of a block, and the data codewords of each block. */
const BLOCKS: readonly (readonly [correction: number, data: readonly number[]])[] = [
  [10, [16]],
  [16, [28]],
  [26, [44]],
  [18, [32, 32]],
  [24, [43, 43]],
  [16, [27, 27, 27, 27]],
  [18, [31, 31, 31, 31]],
  [22, [38, 38, 39, 39]],
  [22, [36, 36, 36, 37, 37]],
  [26, [43, 43, 43, 43, 44]],
];

const blocksOf = (version: number) => BLOCKS[version - 1] ?? [0, []];
const capacityOf = (version: number) => blocksOf(version)[1].reduce((sum, length) => sum + length, 0);
const countBits = (version: number) => (version < 10 ? 8 : 16);

/** By hand: `TextEncoder` would replace half a surrogate pair. */
export function utf8(text: string): number[] {
  return Array.from(text).flatMap((sign) => {
    const code = sign.codePointAt(0) ?? 0;
    const tail = (shift: number) => 0x80 | ((code >> shift) & 0x3f);
    if (code < 0x80) return [code];
    if (code < 0x800) return [0xc0 | (code >> 6), tail(0)];
    if (code < 0x1_00_00) return [0xe0 | (code >> 12), tail(6), tail(0)];
    return [0xf0 | (code >> 18), tail(12), tail(6), tail(0)];
  });
}

/** The smallest version that holds so many bytes. */
export function versionFor(byteCount: number): number | null {
  for (let version = 1; version <= QR_MAX_VERSION; version++) {
    if (4 + countBits(version) + 8 * byteCount <= 8 * capacityOf(version)) return version;
  }
  return null;
}

// GF(256); the powers go round twice, so that a sum of two logarithms needs no reduction
const POWERS = new Uint8Array(512);
const LOGARITHMS = new Uint8Array(256);
for (let k = 0, power = 1; k < POWERS.length; k++) {
  POWERS[k] = power;
  if (k < 255) LOGARITHMS[power] = k;
  power = power & 0x80 ? (power << 1) ^ 285 : power << 1;
}
const times = (a = 0, b = 0): number => (a && b ? (POWERS[(LOGARITHMS[a] ?? 0) + (LOGARITHMS[b] ?? 0)] ?? 0) : 0);

/** The Reed-Solomon correction codewords of one block. */
export function rsRemainder(data: readonly number[], count: number): number[] {
  let generator = [1];
  for (let k = 0; k < count; k++) {
    const before = generator;
    generator = [...before, 0].map((term, at) => term ^ times(before[at - 1], POWERS[k]));
  }
  return data.reduce<number[]>(
    ([head = 0, ...rest], byte) => [...rest, 0].map((term, at) => term ^ times(generator[at + 1], head ^ byte)),
    Array.from({ length: count }, () => 0),
  );
}

const interleave = (blocks: readonly (readonly number[])[]): number[] =>
  (blocks.at(-1) ?? []).flatMap((_, at) => blocks.flatMap((block) => block[at] ?? []));

export const bitsOf = (value: number, length: number): string => value.toString(2).padStart(length, '0');

/** One segment in byte mode with its correction, in the order in which a symbol carries them. */
export function codewords(bytes: readonly number[], version: number): number[] {
  // mode and count end on half a byte, which the terminator fills
  const bits = `0100${bitsOf(bytes.length, countBits(version))}${bytes.map((byte) => bitsOf(byte, 8)).join('')}0000`;
  const data = (bits.match(/.{8}/g) ?? []).map((byte) => Number.parseInt(byte, 2));
  for (let pad = 0; data.length < capacityOf(version); pad++) data.push(pad % 2 === 0 ? 236 : 17);
  const [correction, lengths] = blocksOf(version);
  const blocks = lengths.map((length) => data.splice(0, length));
  return [...interleave(blocks), ...interleave(blocks.map((block) => rsRemainder(block, correction)))];
}
