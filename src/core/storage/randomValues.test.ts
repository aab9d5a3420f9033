import { afterEach, expect, test } from 'vitest';

import { random } from '@/platform/random/random';
import { secureStore } from '@/platform/secure-store/secureStore';

import { cryptoUuid, randomBytesHex, randomKeyB64url, sha256Hex } from './randomValues';

const before = globalThis.__tarvoVaultPorts;
afterEach(() => {
  globalThis.__tarvoVaultPorts = before;
});
const crypto = (part: Partial<typeof random>) => {
  globalThis.__tarvoVaultPorts = { secureStore, crypto: { ...random, ...part } };
};

test('writes random bytes in each form', async () => {
  expect(randomBytesHex(16)).toMatch(/^[0-9a-f]{32}$/);
  expect([32, 24, 3, 1, 2].map((count) => randomKeyB64url(count).length)).toEqual([43, 32, 4, 2, 3]);
  crypto({
    getRandomBytes: (count) => new Uint8Array([251, 255, 1, 200]).subarray(0, count),
    randomUUID: () => 'A'.repeat(36),
  });
  expect(randomKeyB64url(4)).toBe('-_8ByA');
  expect(cryptoUuid()).toBe('a'.repeat(36));
  expect(await sha256Hex('abc')).toMatch(/^ba7816bf.*15ad$/);
});

test('refuses an answer that is not what was asked for', () => {
  crypto({ getRandomBytes: () => new Uint8Array(2), randomUUID: () => 'short' });
  for (const call of [() => randomBytesHex(3), cryptoUuid]) expect(call).toThrow('crypto_unavailable');
  globalThis.__tarvoVaultPorts = null;
  expect(cryptoUuid).toThrow('crypto_unavailable');
});
