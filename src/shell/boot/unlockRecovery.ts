export type RecoveryStep = 'idle' | 'busy' | 'still_locked' | 'retry' | 'restarted';

interface Ports {
  /** Whether the start had to leave the session undecided. */
  needsRecovery(): boolean;
  storageReadable(): boolean | Promise<boolean>;
  report(name: string): void;
  /** Answers "reloaded" when the app starts again. */
  restart(reason: string): Promise<string>;
}

/** A phone that was locked at the start hides the session. Once it can be read, the app has to start again. */
export function createUnlockRecovery({ needsRecovery, storageReadable, report, restart }: Ports) {
  let state: 'idle' | 'armed' | 'busy' | 'done' = 'idle';

  const isReadable = async () => storageReadable();

  async function recover(): Promise<RecoveryStep> {
    if (!(await isReadable().catch(() => false))) return 'still_locked';
    report('vault.unlock_recovery');
    return (await restart('unlock_recovery')) === 'reloaded' ? 'restarted' : 'retry';
  }

  /** To be called whenever the phone may have been unlocked. */
  return async function step(): Promise<RecoveryStep> {
    if (state === 'busy') return 'busy';
    if (state === 'idle' && needsRecovery()) state = 'armed';
    if (state !== 'armed') return 'idle';
    state = 'busy';
    let outcome: RecoveryStep = 'retry';
    try {
      outcome = await recover();
      return outcome;
    } finally {
      state = outcome === 'restarted' ? 'done' : 'armed';
    }
  };
}

interface FollowPorts {
  step(): Promise<RecoveryStep>;
  /** False once somebody has signed in: that session must not be lost to a restart. */
  isNeeded(): boolean;
  onForeground(listener: () => void): () => void;
  wait(ms: number): Promise<void>;
}

const LOOK_AGAIN_MS = 2000;

/** Takes the recovery's steps: at once, at every return to the app, and now and then while the phone stays locked. */
export async function followUnlock({ step, isNeeded, onForeground, wait }: FollowPorts): Promise<void> {
  const stepIfNeeded = async (): Promise<RecoveryStep> => (isNeeded() ? step() : 'idle');
  onForeground(() => void stepIfNeeded());
  for (;;) {
    const outcome = await stepIfNeeded();
    if (outcome !== 'still_locked' && outcome !== 'busy') return;
    await wait(LOOK_AGAIN_MS);
  }
}
