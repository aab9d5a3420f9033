import { createEmitter } from '@/core/async/emitter';
import { clock } from '@/platform/clock/clock';

import { type Failure, failureOf, isWithdrawn, UnreadableError } from './failureOf';

/** Null: the answer cannot be read. May throw. */
export type ScreenLoad<Data> = () => Promise<Data | null>;

export interface ScreenReadState<Data> {
  /** A refresh that fails stays "ready", with its `failure`, unless the data was withdrawn. */
  readonly phase: 'loading' | 'ready' | 'error';
  readonly data: Data | null;
  readonly failure: Failure | null;
  /** When the data came; null without. */
  readonly receivedAt: string | null;
  /** The employee has asked for it. */
  readonly refreshing: boolean;
}

const LOADING = { phase: 'loading', data: null, failure: null, receivedAt: null, refreshing: false } as const;

/** One answer that lives as long as its screen. The newest request wins. */
export function createScreenRead<Data>(load: ScreenLoad<Data>) {
  const changes = createEmitter();
  let state: ScreenReadState<Data> = LOADING;
  let latest: object | null = null;
  let hasAsked = false;

  function set(next: ScreenReadState<Data>): void {
    state = next;
    changes.emit();
  }

  function put(data: Data): void {
    latest = null;
    hasAsked = true;
    set({ ...LOADING, phase: 'ready', data, receivedAt: new Date(clock.now()).toISOString() });
  }

  function fail(error: unknown): void {
    latest = null;
    const failure = failureOf(error);
    const kept = isWithdrawn(failure) || error instanceof UnreadableError ? LOADING : state;
    set({ ...kept, phase: kept.data === null ? 'error' : 'ready', failure, refreshing: false });
  }

  async function read(how: 'asked' | 'silent' | 'again'): Promise<void> {
    const own = {};
    latest = own;
    hasAsked = true;
    if (how === 'asked') set({ ...state, refreshing: true });
    else if (how === 'again' && state.phase === 'error') set(LOADING);
    try {
      const data = await load();
      if (data === null) throw new UnreadableError();
      if (latest === own) put(data);
    } catch (error) {
      if (latest === own) fail(error);
    }
  }

  return {
    subscribe: changes.on,
    state: () => state,
    /** Somebody looks at the screen: it reads the first time, and later only with `again`. */
    resume(again: boolean): void {
      if (!hasAsked || (again && !latest)) void read('again');
    },
    /** For a pull or a button. */
    refresh: (): Promise<void> => read('asked'),
    /** After a change, without a spinner. */
    reload: (): Promise<void> => read('again'),
    /** By itself after a failure, which stays in view meanwhile. */
    async recover(): Promise<void> {
      if (!latest) await read('silent');
    },
    /** A write's answer. What was asked before it does not count any more. */
    put,
  };
}
