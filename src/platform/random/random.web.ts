import type { Random } from './port';

/** Browser and Node. Needs localhost or https. */
export const random: Random = {
  getRandomBytes: (count) => crypto.getRandomValues(new Uint8Array(count)),
  randomUUID: () => crypto.randomUUID(),
  digest: async (data) => new Uint8Array(await crypto.subtle.digest('SHA-256', data as Uint8Array<ArrayBuffer>)),
};
