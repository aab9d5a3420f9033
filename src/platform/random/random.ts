import { CryptoDigestAlgorithm, digest, getRandomBytes, randomUUID } from 'expo-crypto';

import type { Random } from './port';

export const random: Random = {
  getRandomBytes,
  randomUUID,
  digest: async (data) => new Uint8Array(await digest(CryptoDigestAlgorithm.SHA256, data as Uint8Array<ArrayBuffer>)),
};
