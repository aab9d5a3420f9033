import { deadline } from '@/core/async/deadline';
import { createMutex, type Release } from '@/core/async/mutex';
import { clock, type Clock } from '@/platform/clock/clock';

/**
 * A hold on the phone's credentials. Sign-in, unlock, password change, renewal and view-as each keep it from start to
 * end. Asking for it again inside a hold waits for ever.
 */
export interface CredentialLockHandle {
  /** Moves when the phone's account changes; what began under an earlier one writes nothing more. */
  generation: number;
  readonly release: Release;
}

export const RELOAD_LOCK_WAIT_MS = 8000;
/** After a restart was begun, until the runtime is really gone. */
const RELOAD_HOLD_MS = 5000;

export function createCredentialLock(time: Pick<Clock, 'after'> = clock) {
  let generation = 0;
  const acquireCredentialLock = createMutex();

  const bumpSessionGeneration = () => ++generation;

  async function takeCredentialLock(): Promise<CredentialLockHandle> {
    const release = await acquireCredentialLock();
    return { generation, release };
  }

  function switchGeneration(handle: CredentialLockHandle): number {
    handle.generation = bumpSessionGeneration();
    return handle.generation;
  }

  return {
    sessionGeneration: () => generation,
    isCurrentGeneration: (asked: number) => asked === generation,
    bumpSessionGeneration,
    acquireCredentialLock,
    takeCredentialLock,
    switchGeneration,
    async withCredentialLock<T>(work: () => T | Promise<T>): Promise<T> {
      const release = await acquireCredentialLock();
      try {
        return await work();
      } finally {
        release();
      }
    },
    async beginAccountSwitch(): Promise<CredentialLockHandle> {
      const handle = await takeCredentialLock();
      switchGeneration(handle);
      return handle;
    },
    /** Runs a restart between two credential changes, but does not wait for ever behind one that hangs. */
    async reloadWhenCredentialIdle<T>(
      reload: () => T | Promise<T>,
      { waitMs = RELOAD_LOCK_WAIT_MS }: { waitMs?: number } = {},
    ): Promise<T> {
      const grant = acquireCredentialLock();
      const held = await deadline(grant, waitMs, () => null, time);
      if (!held) void grant.then((release) => release());
      let began = false;
      try {
        const result = await reload();
        began = Boolean(result);
        return result;
      } finally {
        if (held && began) time.after(RELOAD_HOLD_MS, held);
        else held?.();
      }
    },
  };
}

export type CredentialLock = ReturnType<typeof createCredentialLock>;

export const {
  sessionGeneration,
  isCurrentGeneration,
  bumpSessionGeneration,
  acquireCredentialLock,
  takeCredentialLock,
  switchGeneration,
  withCredentialLock,

  reloadWhenCredentialIdle,
} = createCredentialLock();
