/** What a voice note may be. */
export const SOUNDS = {
  mimes: ['mp4', 'm4a', 'x-m4a', 'aac', 'mpeg', 'webm', 'ogg', 'wav', 'x-wav'].map((type) => `audio/${type}`),
  most: 10_485_760,
};

/** Two seconds of a tone, as 8-bit WAV. */
export function sampleSound(): Buffer {
  const wave = Buffer.from(Array.from({ length: 16_000 }, (_, at) => 128 + Math.round(30 * Math.sin(at / 3))));
  const head = Buffer.from(
    'RIFF....WAVEfmt \x10\0\0\0\x01\0\x01\0\x40\x1f\0\0\x40\x1f\0\0\x01\0\x08\0data....',
    'latin1',
  );
  head.writeUInt32LE(36 + wave.length, 4);
  head.writeUInt32LE(wave.length, 40);
  return Buffer.concat([head, wave]);
}
