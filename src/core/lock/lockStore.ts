import { create } from 'zustand';

export interface LockState {
  /** The unlock screen stands before everything that belongs to the signed-in employee. */
  readonly appLocked: boolean;
  /** Payslips and the like have been opened since the last relock. */
  readonly sensitiveUnlocked: boolean;
}

export type LockEvent =
  | {
      readonly type: 'cold_start' | 'foreground';
      readonly now: number;
      readonly lastActiveAt: number | null;
      readonly biometricsOn: boolean;
    }
  | { readonly type: 'password_due' | 'app_unlocked' | 'sensitive_unlocked' | 'biometrics_off' | 'signed_out' };

export const INITIAL_LOCK: LockState = { appLocked: false, sensitiveUnlocked: false };

/** Time away after which everything has to be unlocked again. */
export const RELOCK_MS = 300_000;
/** In the boot store, in epoch milliseconds. */
export const LAST_ACTIVE_KEY = 'lock.lastActiveAt';
export const ACTIVE_TICK_MS = 30_000;
/** A younger last-active time is good enough: it is not written again. */
export const ACTIVE_WRITE_MIN_MS = 15_000;

/** An unknown time counts as away, and so does one in the future: the clock was set back. */
export function wasAway(now: number, lastActiveAt: number | null): boolean {
  if (lastActiveAt === null || !Number.isFinite(lastActiveAt)) return true;
  return lastActiveAt > now || now - lastActiveAt >= RELOCK_MS;
}

/** Gives back the same object when nobody needs to be told. */
export function lockReducer(state: LockState, event: LockEvent): LockState {
  switch (event.type) {
    case 'cold_start':
      return { appLocked: event.biometricsOn && wasAway(event.now, event.lastActiveAt), sensitiveUnlocked: false };
    case 'foreground':
      if (!wasAway(event.now, event.lastActiveAt)) return state;
      return { appLocked: event.biometricsOn || state.appLocked, sensitiveUnlocked: false };
    case 'password_due':
      return { ...state, appLocked: true };
    case 'app_unlocked':
    case 'biometrics_off':
      return { ...state, appLocked: false };
    case 'sensitive_unlocked':
      return { ...state, sensitiveUnlocked: true };
    case 'signed_out':
      return INITIAL_LOCK;
    default:
      return state;
  }
}

export const useLockStore = create<LockState>(() => INITIAL_LOCK);

export const lockState = (): LockState => useLockStore.getState();
export const dispatchLock = (event: LockEvent): void =>
  useLockStore.setState((state) => lockReducer(state, event), true);

export const useAppLocked = (): boolean => useLockStore(({ appLocked }) => appLocked);
export const useSensitiveUnlocked = (): boolean => useLockStore(({ sensitiveUnlocked }) => sensitiveUnlocked);
