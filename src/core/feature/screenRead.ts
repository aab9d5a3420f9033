import { createEmitter } from '@/core/async/emitter';

import { type Failure, failureOf, isWithdrawn, UnreadableError } from './failureOf';

/** Null: the answer cannot be read. May throw. */
export type ScreenLoad<Data> = () => Promise<Data | null>;

export interface ScreenReadState<Data> {
  /** A refresh that fails stays "ready", with its `failure`, unless the data was withdrawn. */
  readonly phase: 'loading' | 'ready' | 'error';
  readonly data: Data | null;
  readonly failure: Failure | null;
  /** The employee has asked for it. */
  readonly refreshing: boolean;
}

const LOADING = { phase: 'loading', data: null, failure: null, refreshing: false } as const;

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
    set({ ...LOADING, phase: 'ready', data });
  }

  function fail(error: unknown): void {
    latest = null;
    const failure = failureOf(error);
    const data = isWithdrawn(failure) || error instanceof UnreadableError ? null : state.data;
    set({ phase: data === null ? 'error' : 'ready', data, failure, refreshing: false });
  }

  async function read(isAsked: boolean): Promise<void> {
    const own = {};
    latest = own;
    hasAsked = true;
    if (isAsked) set({ ...state, refreshing: true });
    else if (state.phase === 'error') set(LOADING);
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
      if (!hasAsked || (again && !latest)) void read(false);
    },
    /** For a pull or a button. */
    refresh: (): Promise<void> => read(true),
    /** After a change, without a spinner. */
    reload: (): Promise<void> => read(false),
    /** A write's answer. What was asked before it does not count any more. */
    put,
  };
}
