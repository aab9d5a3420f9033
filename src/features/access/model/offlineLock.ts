import { createEmitter } from '@/core/async/emitter';
import { evaluateGrace, refreshGraceLock } from '@/core/session/grace';
import { useVaultStatus } from '@/core/session/vaultStatus';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';

export interface OfflineLockDeps {
  /** Reaches the server, which then allows the phone more time without it. */
  bootstrap(): Promise<unknown>;
  /** Looks at the clock again. */
  locked(): boolean;
  /** Whether the phone is locked because its clock was set back, or never was right. */
  isClockBehind?(): boolean;
  /** For how many days the phone may do without the server; null when nobody has said so yet. */
  lenDays(): number | null;
}

export const offlineLockDeps = (): OfflineLockDeps => ({
  bootstrap: fetchBootstrap,
  locked: refreshGraceLock,
  isClockBehind: () => evaluateGrace().reason === 'clock_rollback',
  lenDays: () => useVaultStatus.getState().graceLenDays,
});

interface OfflineLockState {
  readonly days: number | null;
  readonly busy: boolean;
  /** The last try has left the app locked. */
  readonly failed: boolean;
  /** The phone lives in another time. So it does, too, when the server has answered and the app is still locked. */
  readonly clockWrong: boolean;
}

/** The lock of a phone that was away from the server for too long. It opens to an answer of the server alone. */
export function createOfflineLock({ bootstrap, locked, lenDays, isClockBehind = () => false }: OfflineLockDeps) {
  const changes = createEmitter();
  let state: OfflineLockState = { days: lenDays(), busy: false, failed: false, clockWrong: isClockBehind() };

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
      set({ busy: true, failed: false });
      const hasAnswer = await bootstrap().then(
        () => true,
        () => false,
      );
      const failed = locked();
      set({ busy: false, failed, clockWrong: failed && (hasAnswer || isClockBehind()), days: lenDays() });
      return !failed;
    },
  };
}
