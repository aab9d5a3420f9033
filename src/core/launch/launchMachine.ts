import { FOUNDERS_FRAME_CAP_MS, LAUNCH } from './launchTiming';

/** From the native splash, after a gate screen, or the calm one for people who want less motion. */
type LaunchVariant = 'direct' | 'crossfade' | 'reduce';
/** Whether the animation can end on Today's pulse card. */
export type LaunchEnding = 'pending' | 'card' | 'nocard';

export interface LaunchPlaying {
  readonly kind: 'playing';
  readonly variant: LaunchVariant;
  readonly ending: LaunchEnding;
  readonly startedAt: number;
  /** The end waits for the owners' home to draw. */
  readonly hold?: true;
}

export type LaunchState =
  | { readonly kind: 'idle' }
  /** A gate screen is up. */
  | { readonly kind: 'waiting' }
  | LaunchPlaying
  | { readonly kind: 'done'; readonly played: boolean; readonly how: 'end' | 'tap' | 'hard_stop' | 'none' };

/** Where the card's line lies in the window. */
export interface CardTarget {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

export interface LaunchPorts {
  now(): number;
  /** Returns the function that cancels the timer. */
  setTimer(ms: number, fn: () => void): () => void;
  /** Whether the calm variant plays. Asked when play begins. */
  reduceMotion(): boolean;
  calmCrossfadeMs?(): number;
  totalMs?(): number;
  hardStopMs?(): number;
  hideSplash(): void;
  onLaunchDone(): void;
}

export type LaunchMachine = ReturnType<typeof createLaunchMachine>;

/** Decides whether, how and how long the launch animation plays. It draws nothing. */
export function createLaunchMachine(ports: LaunchPorts) {
  const calmMs = ports.calmCrossfadeMs ?? (() => LAUNCH.reduceMotionCrossfade);
  const totalMs = ports.totalMs ?? (() => LAUNCH.total);
  const hardStopMs = ports.hardStopMs ?? (() => LAUNCH.hardStop);

  let state: LaunchState = { kind: 'idle' };
  const listeners = new Set<(state: LaunchState) => void>();
  let card: CardTarget | null = null;
  let cardKnown = false;
  let cardDropped = false;
  const timers = new Set<() => void>();
  let cancelEnd: () => void = () => undefined;
  let doneFired = false;
  let foundersFrameSeen = false;
  let holding = false;
  let deferred: 'end' | 'tap' | null = null;

  function set(next: LaunchState): void {
    state = next;
    const told = [...listeners];
    for (const listener of told) listener(next);
  }

  function startTimer(ms: number, fn: () => void): () => void {
    const stop = ports.setTimer(ms, fn);
    const cancel = () => {
      timers.delete(cancel);
      stop();
    };
    timers.add(cancel);
    return cancel;
  }

  function cancelTimers(): void {
    for (const cancel of timers) cancel();
  }

  const startEndTimer = (ms: number) => {
    cancelEnd = startTimer(ms, () => finish('end'));
  };

  function play(variant: LaunchVariant): void {
    const startedAt = ports.now();
    startEndTimer(variant === 'reduce' ? calmMs() : totalMs());
    startTimer(hardStopMs(), () => finish('hard_stop'));
    if (variant !== 'reduce') startTimer(LAUNCH.cardDeadline, () => settleEnding('nocard'));
    const settled = card ? 'card' : 'nocard';
    const ending = cardKnown ? settled : 'pending';
    set({ kind: 'playing', variant, ending, startedAt, ...(holding ? { hold: true } : undefined) });
  }

  function settleEnding(ending: LaunchEnding): void {
    if (state.kind === 'playing' && state.ending === 'pending') set({ ...state, ending });
  }

  function finish(how: 'end' | 'tap' | 'hard_stop' | 'none'): void {
    if (state.kind === 'done') return;
    if (holding && (how === 'end' || how === 'tap')) {
      if (deferred !== 'tap') deferred = how;
      return;
    }
    cancelTimers();
    set({ kind: 'done', played: how !== 'none', how });
    if (doneFired) return;
    doneFired = true;
    ports.onLaunchDone();
  }

  function release(): void {
    if (!holding) return;
    holding = false;
    const asked = deferred;
    deferred = null;
    if (state.kind !== 'playing') return;
    const { variant, ending, startedAt } = state;
    if (asked === 'tap' || (asked === 'end' && variant !== 'reduce')) {
      finish(asked);
      return;
    }
    if (variant === 'reduce') {
      // the crossfade stood still meanwhile: it gets its whole time now
      cancelEnd();
      startEndTimer(calmMs());
    }
    set({ kind: 'playing', variant, ending, startedAt });
  }

  return {
    state: () => state,
    subscribe(listener: (state: LaunchState) => void): () => void {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    /** "gate" when a gate screen comes first. */
    coldStart(kind: 'gate' | 'app'): void {
      if (state.kind !== 'idle') return;
      if (kind === 'gate') set({ kind: 'waiting' });
      else play(ports.reduceMotion() ? 'reduce' : 'direct');
    },
    routedIntoApp(): void {
      if (state.kind === 'waiting') play(ports.reduceMotion() ? 'reduce' : 'crossfade');
    },
    /** The animation's first frame is on the screen. */
    firstFrame(): void {
      if (state.kind === 'playing' && state.variant !== 'crossfade') ports.hideSplash();
    },
    /** Null when Today shows no pulse card. */
    reportCard(target: CardTarget | null): void {
      if (cardDropped) return;
      card = target;
      cardKnown = true;
      settleEnding(target ? 'card' : 'nocard');
    },
    /** The launch left Today: its card does not come, and the owners' home gets a moment to draw. */
    dropCard(): void {
      cardDropped = true;
      cardKnown = true;
      card = null;
      if (state.kind !== 'done' && !foundersFrameSeen && !holding) {
        holding = true;
        ports.setTimer(FOUNDERS_FRAME_CAP_MS, release);
      }
      if (state.kind !== 'playing') return;
      if (state.ending !== 'nocard' || (holding && !state.hold)) {
        set({ ...state, ending: 'nocard', ...(holding ? { hold: true } : undefined) });
      }
    },
    foundersFrame(): void {
      foundersFrameSeen = true;
      release();
    },
    tap(): void {
      if (state.kind === 'playing') finish('tap');
    },
    end(): void {
      if (state.kind === 'playing') finish('end');
    },
    /** Back to a gate screen. The next entry into the app plays anew. */
    abort(): void {
      if (state.kind !== 'playing') return;
      cancelTimers();
      deferred = null;
      set({ kind: 'waiting' });
    },
    noLaunch(): void {
      if (state.kind === 'idle' || state.kind === 'waiting') finish('none');
    },
    /** Coming back to a living app plays nothing. */
    warmResume(): void {},
    card: () => card,
  };
}
