const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/'.split('');
/** Bytes a piece: a whole number of threes, which makes 65,536 letters. */
const PIECE = 49_152;

/** The two letters of every twelve bits: half as many steps as letter by letter. */
let pairs: readonly string[] | null = null;
const makePairs = () => ALPHABET.flatMap((high) => ALPHABET.map((low) => high + low));

/** In pieces that are joined once: a text that grows to 20 MB step by step would be copied again and again. */
export function toBase64(bytes: Uint8Array): string {
  pairs ??= makePairs();
  const whole = bytes.length - (bytes.length % 3);
  const pieces: string[] = [];
  for (let start = 0; start < whole; start += PIECE) {
    const end = Math.min(start + PIECE, whole);
    let piece = '';
    for (let i = start; i < end; i += 3) {
      const group = ((bytes[i] as number) << 16) | ((bytes[i + 1] as number) << 8) | (bytes[i + 2] as number);
      piece += (pairs[group >> 12] as string) + (pairs[group & 4095] as string);
    }
    pieces.push(piece);
  }
  const [first, second = 0] = bytes.subarray(whole);
  if (first !== undefined) {
    const group = (first << 16) | (second << 8);
    const third = bytes.length - whole === 2 ? ALPHABET[(group >> 6) & 63] : '=';
    pieces.push(`${pairs[group >> 12]}${third}=`);
  }
  return pieces.join('');
}
