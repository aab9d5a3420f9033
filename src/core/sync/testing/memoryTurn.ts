import type { BffOptions, BffResponse } from '@/core/net/bffClient';
import { createMemoryVault } from '@/core/storage/memoryVault';

import { createOwnerTurn } from '../ownerTurn';

type Answer = Partial<BffResponse> | Error;

/** Tests: employee 7 asks a server that answers by `answer`. `asked` has the paths. */
export function createMemoryTurn(answer: (path: string, options: BffOptions) => Answer | Promise<Answer>) {
  const phone = createMemoryVault();
  const asked: string[] = [];
  const session = { gen: 1 };
  const ownerTurn = createOwnerTurn({
    owner: phone.vault.owner,
    captureSession: () => ({ gen: session.gen, userId: '7' }),
    sessionStillCurrent: ({ gen }) => gen === session.gen,
    ensureAccessToken: async () => 'token',
    async bffFetch(path, options = {}) {
      asked.push(path);
      const given = await answer(path, options);
      if (given instanceof Error) throw given;
      return { status: 200, body: null, headers: {}, ...given };
    },
    breathe: async () => undefined,
  });
  return { ...phone, asked, session, ownerTurn };
}
