/** Bytes a piece: a whole number of threes, so that no piece but the last is filled up. It makes 65,536 letters. */
const PIECE = 49_152;
/** What the phone's engine takes as arguments of one call. */
const RUN = 8192;

function binary(bytes: Uint8Array): string {
  let text = '';
  for (let i = 0; i < bytes.length; i += RUN) {
    text += String.fromCharCode.apply(null, bytes.subarray(i, i + RUN) as unknown as number[]);
  }
  return text;
}

/** In pieces that are joined once: 15 MB take half a second, and letter by letter ten times as long. */
export function toBase64(bytes: Uint8Array): string {
  const pieces: string[] = [];
  for (let i = 0; i < bytes.length; i += PIECE) pieces.push(btoa(binary(bytes.subarray(i, i + PIECE))));
  return pieces.join('');
}
