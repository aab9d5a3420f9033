import { breathe } from '@/core/async/breathe';
import { bffFetch } from '@/core/net/bff';
import type { BffResponse } from '@/core/net/bffClient';
import { BffError } from '@/core/net/BffError';
import { captureSession, sessionStillCurrent } from '@/core/session/sessionSnapshot';
import { ensureAccessToken } from '@/core/session/tokens/tokenRefresh';
import { type Vault, vault } from '@/core/storage/vault';

/** Work for the employee to whom the phone belongs, for as long as it does. */
export interface OwnerTurn {
  readonly ownerId: string;
  /** What `work` gives. Fails when the phone has changed hands meanwhile: what came must not reach the next vault. */
  keep<T>(work: Promise<T>): Promise<T>;
  get(path: string, headers?: Readonly<Record<string, string>>): Promise<BffResponse>;
}

interface Ports extends Pick<Vault, 'owner'> {
  captureSession: typeof captureSession;
  sessionStillCurrent: typeof sessionStillCurrent;
  ensureAccessToken: typeof ensureAccessToken;
  bffFetch: typeof bffFetch;
  breathe: typeof breathe;
}

/** Like a request that was cut off: callers treat both the same. */
const over = (code: string) => new BffError({ code, kind: 'network' });

export function createOwnerTurn({ owner, ...ports }: Ports) {
  /** Throws when the phone is nobody's. */
  return function ownerTurn(): OwnerTurn {
    const ownerId = owner();
    if (!ownerId) throw over('no_owner');
    const session = ports.captureSession();

    function staySame(): void {
      // an account switch replaces the vault before the session
      if (owner() !== ownerId || !ports.sessionStillCurrent(session)) throw over('aborted');
    }

    async function keep<T>(work: Promise<T>): Promise<T> {
      const result = await work;
      await ports.breathe(); // large answers are written in one go
      staySame();
      return result;
    }

    return {
      ownerId,
      keep,
      async get(path, headers) {
        await ports.ensureAccessToken(); // a start without a network leaves none
        staySame();
        return keep(ports.bffFetch(path, { headers }));
      },
    };
  };
}

export const ownerTurn = createOwnerTurn({
  ...vault,
  captureSession,
  sessionStillCurrent,
  ensureAccessToken,
  bffFetch,
  breathe,
});
