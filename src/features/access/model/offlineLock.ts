import { createEmitter } from '@/core/async/emitter';
import { refreshGraceLock } from '@/core/session/grace';
import { useVaultStatus } from '@/core/session/vaultStatus';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';

export interface OfflineLockDeps {
  /** Reaches the server, which then allows the phone more time without it. */
  bootstrap(): Promise<unknown>;
  /** Looks at the clock again. */
  locked(): boolean;
  /** For how many days the phone may do without the server; null when nobody has said so yet. */
  lenDays(): number | null;
}

export const offlineLockDeps = (): OfflineLockDeps => ({
  bootstrap: fetchBootstrap,
  locked: refreshGraceLock,
  lenDays: () => useVaultStatus.getState().graceLenDays,
});

interface OfflineLockState {
  readonly days: number | null;
  readonly busy: boolean;
  /** The last try has left the app locked. */
  readonly failed: boolean;
  /** The server has answered and the app is still locked: the phone lives in another time. */
  readonly clockWrong: boolean;
}

/** The lock of a phone that was away from the server for too long. It opens to an answer of the server alone. */
export function createOfflineLock({ bootstrap, locked, lenDays }: OfflineLockDeps) {
  const changes = createEmitter();
  let state: OfflineLockState = { days: lenDays(), busy: false, failed: false, clockWrong: false };

  function set(change: Partial<OfflineLockState>): void {
    state = { ...state, ...change };
    changes.emit();
  }

  return {
    getState: (): OfflineLockState => state,
    subscribe: changes.on,
    /** Answers whether the app is open now. */
    async tryAgain(): Promise<boolean> {
      if (state.busy) return false;
      set({ busy: true, failed: false, clockWrong: false });
      const hasAnswer = await bootstrap().then(
        () => true,
        () => false,
      );
      const failed = locked();
      set({ busy: false, failed, clockWrong: failed && hasAnswer, days: lenDays() });
      return !failed;
    },
  };
}
