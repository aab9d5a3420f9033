import { deadline } from '@/core/async/deadline';
import { createEmitter } from '@/core/async/emitter';
import type { TextKey } from '@/core/lang/i18n';
import { clock, type Clock } from '@/platform/clock/clock';

import type { AuthenticateOptions, BiometricCapability, BiometricResult } from './biometrics';

/** What became of a password that the server was asked about. */
export type PasswordResult = 'ok' | 'wrong' | 'offline' | 'throttled' | 'terminal' | 'try_again';

export interface UnlockPorts {
  authenticate(options: AuthenticateOptions): Promise<BiometricResult>;
  capability(): Promise<BiometricCapability>;
  isOnline(): boolean;
  unlockWithPassword(password: string): Promise<{ readonly result: PasswordResult }>;
  /** Whether a finger or face is not enough. */
  isPasswordDue?(): boolean;
  /** Whether what the machine guards is open now. */
  isUnlocked?(): boolean;
  onUnlocked(): void;
  promptTimeoutMs?: number;
}

export interface UnlockMachineState {
  readonly status: 'ready' | 'prompting' | 'failed' | 'password' | 'passcode' | 'ok';
  /** A text key: the warning after a finger or face that was not recognised. */
  readonly amberKey: TextKey | null;
  readonly passwordOpen: boolean;
  readonly offline: boolean;
  /** A text key. */
  readonly passwordError: TextKey | null;
  readonly busy: boolean;
  /** Null before the first appearance. */
  readonly capability: BiometricCapability | null;
}

/** The phone may take a dead line for a good one: then the password may be tried again after a while. */
export const DOUBT_MS = 20_000;
/** A prompt that has not answered by then counts as dismissed. */
export const PROMPT_TIMEOUT_MS = 90_000;

const INITIAL: UnlockMachineState = {
  status: 'ready',
  amberKey: null,
  passwordOpen: false,
  offline: false,
  passwordError: null,
  busy: false,
  capability: null,
};

const PASSWORD_ERRORS: Readonly<Record<Exclude<PasswordResult, 'ok'>, TextKey | null>> = {
  wrong: 'login.the_phone_number_or_password_is',
  throttled: 'login.we_pause_attempts_for_a_while',
  offline: 'login.tarvo_password_needs_internet',
  terminal: null, // the session is over, and the sign-in screen says why
  try_again: 'login.try_again',
};

const NO_BIOMETRICS: BiometricCapability = { label: null, enrolled: false };
const isUsable = (capability: BiometricCapability | null): boolean =>
  capability !== null && capability.label !== null && capability.enrolled;

/**
 * One lock that opens to a finger or face, to the password that the server knows, or, without a network, to the phone's
 * passcode. Screens draw its state.
 */
export function createUnlockMachine(ports: UnlockPorts, time: Pick<Clock, 'after'> = clock) {
  const changes = createEmitter();
  const { promptTimeoutMs = PROMPT_TIMEOUT_MS } = ports;
  let state = INITIAL;
  let hasPrompted = false;
  let wasCancelled = false;
  /** Raised by a reset: an answer from before it must not open the lock that has closed since. */
  let round = 0;
  /** Counts the open prompt as dismissed. */
  let letGo: (() => void) | null = null;

  function change(part: Partial<UnlockMachineState>): void {
    state = { ...state, ...part };
    changes.emit();
  }
  const isOffline = () => !ports.isOnline();
  const refreshOnline = (): void => change({ offline: isOffline() });

  function succeed(): void {
    change({ status: 'ok', amberKey: null, passwordError: null, busy: false });
    ports.onUnlocked();
  }

  function reset(): void {
    round++;
    hasPrompted = false;
    wasCancelled = false;
    change({ ...INITIAL, capability: state.capability });
  }

  function settlePrompt(result: BiometricResult): void {
    const offline = isOffline();
    if (result === 'ok') return succeed();
    if (result === 'cancelled') {
      wasCancelled = true;
      return change({ status: state.passwordOpen ? 'password' : 'ready', busy: false, offline });
    }
    if (result === 'failed') {
      const amberKey = offline
        ? 'login.not_recognised_try_again_or_use_passcode'
        : 'login.not_recognised_try_again_or_use';
      return change({ status: 'failed', busy: false, offline, amberKey });
    }
    return change({ status: 'password', busy: false, offline, passwordOpen: true, amberKey: null });
  }

  /** Null when it did nothing, as in the answers of the others. */
  async function prompt(): Promise<BiometricResult | null> {
    if (state.busy) return null;
    if (state.status === 'ok') {
      if (ports.isUnlocked?.() !== false) return null;
      reset();
    }
    const own = round;
    change({ status: 'prompting', busy: true });
    const answer = ports
      .authenticate({})
      .then((result) => (ports.isPasswordDue?.() ? 'unavailable' : result))
      .catch((): BiometricResult => 'unavailable');

    async function openLate(): Promise<void> {
      const isOk = (await answer) === 'ok';
      if (isOk && own === round && !state.busy && state.status !== 'ok') succeed();
    }
    function giveUp(): BiometricResult {
      void openLate();
      return 'cancelled';
    }
    const dismissed = new Promise<void>((resolve) => {
      letGo = resolve;
    }).then(giveUp);
    const first = Promise.race([answer, dismissed]);
    const result = await deadline(first, promptTimeoutMs, giveUp, time);
    if (own === round) {
      letGo = null; // or its "ok" would open the lock once more
      settlePrompt(result);
    }
    return result;
  }

  return {
    getState: (): UnlockMachineState => state,
    subscribe: changes.on,
    prompt,
    reset,
    /** A screen shows the lock. The first time, and unless the user has dismissed it, the prompt comes by itself. */
    async appear({ foreground }: { foreground: boolean }): Promise<void> {
      const capability = ports.isPasswordDue?.() ? NO_BIOMETRICS : await ports.capability();
      change({ capability, offline: isOffline() });
      if (!isUsable(capability)) return change({ status: 'password', passwordOpen: true });
      if (!foreground || hasPrompted || wasCancelled) return undefined;
      hasPrompted = true;
      await prompt();
    },
    usePassword(): void {
      letGo?.(); // an app that is left just before the prompt comes up gets neither prompt nor answer from Android
      change({ status: 'password', passwordOpen: true, amberKey: null, offline: isOffline() });
    },
    useBiometric(): void {
      if (state.busy || !isUsable(state.capability)) return;
      change({ status: 'ready', passwordOpen: false, passwordError: null, amberKey: null });
    },
    async submitPassword(password: string): Promise<PasswordResult | null> {
      if (state.busy) return null;
      if (isOffline()) {
        change({ offline: true });
        return 'offline';
      }
      const own = round;
      change({ busy: true, passwordError: null });
      const { result } = await ports.unlockWithPassword(password).catch(() => ({ result: 'try_again' }) as const);
      if (own !== round) return result;
      if (result === 'ok') succeed();
      else change({ busy: false, offline: result === 'offline', passwordError: PASSWORD_ERRORS[result] });
      if (result === 'offline') time.after(DOUBT_MS, refreshOnline);
      return result;
    },
    async usePasscode(): Promise<BiometricResult | null> {
      if (state.busy) return null;
      const own = round;
      change({ status: 'passcode', busy: true });
      const answer = ports.authenticate({ passcode: true }).catch((): BiometricResult => 'unavailable');
      const result = await deadline(answer, promptTimeoutMs, (): BiometricResult => 'cancelled', time);
      if (own !== round) return result;
      if (result === 'ok') succeed();
      else change({ status: 'password', busy: false, passwordOpen: true });
      return result;
    },
    refreshOnline,
  };
}

export type UnlockMachine = ReturnType<typeof createUnlockMachine>;
