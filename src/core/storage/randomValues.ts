import type { Random } from '@/platform/random/port';

import { getVaultPorts } from './vaultPorts';

const unavailable = () => new Error('crypto_unavailable');

function ask<T>(question: (crypto: Random) => T, isSound: (answer: T) => boolean): T {
  let answer: T | undefined;
  try {
    const ports = getVaultPorts();
    answer = ports ? question(ports.crypto) : undefined;
  } catch {
    throw unavailable();
  }
  if (answer === undefined || !isSound(answer)) throw unavailable();
  return answer;
}

const randomBytes = (count: number): Uint8Array =>
  ask(
    (crypto) => crypto.getRandomBytes(count),
    (bytes) => bytes.length === count,
  );

export function toHex(bytes: Uint8Array): string {
  let text = '';
  for (const byte of bytes) text += byte.toString(16).padStart(2, '0');
  return text;
}

export const randomBytesHex = (count: number): string => toHex(randomBytes(count));

const BASE64_URL = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_';

/** Base64url without padding: 24 bytes give 32 characters. */
export function randomKeyB64url(count: number): string {
  let text = '';
  let bits = 0;
  let held = 0;
  for (const byte of randomBytes(count)) {
    held = (held << 8) | byte;
    bits += 8;
    for (; bits >= 6; bits -= 6) text += BASE64_URL[(held >> (bits - 6)) & 63];
    held &= 255;
  }
  return bits > 0 ? text + BASE64_URL[(held << (6 - bits)) & 63] : text;
}

export const cryptoUuid = (): string =>
  ask(
    (crypto) => crypto.randomUUID(),
    (uuid) => typeof uuid === 'string' && uuid.length === 36,
  ).toLowerCase();

/** Of bytes, or of a text's UTF-8 form. */
export async function sha256Hex(data: string | Uint8Array): Promise<string> {
  const ports = getVaultPorts();
  if (!ports) throw unavailable();
  return toHex(await ports.crypto.digest(typeof data === 'string' ? new TextEncoder().encode(data) : data));
}
