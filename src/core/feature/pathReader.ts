import { createEmitter } from '@/core/async/emitter';
import {
  INITIAL,
  type InvalidField,
  onFetch,
  onOutcome,
  onPath,
  onPathFresh,
  type ReadReducerState,
  refocusNeedsFetch,
} from '@/core/sync/pull/readState';

import type { LoadOptions, PathSource } from './pathSource';

export interface ReaderState extends ReadReducerState {
  /** This screen has the body from the server, and not from the phone. */
  readonly fetched: boolean;
  /** What the server found fault with in the path itself. */
  readonly invalid: readonly InvalidField[];
  /** The last fetch has failed for a reason that may pass. */
  readonly mayPass: boolean;
}

export interface ShowOptions extends Omit<LoadOptions, 'force'> {
  /** The body of the last path stays, dimmed, while the next one is on its way. */
  readonly dim?: boolean;
}

const NOTHING: ReaderState = { ...INITIAL, fetched: false, invalid: [], mayPass: false };

/** The state at the moment when another path is wanted. */
export function turnTo(state: ReaderState, path: string | null, dim = false): ReaderState {
  if (path === state.path) return state;
  return {
    ...NOTHING,
    ...onPath(dim && path !== null ? state : NOTHING, path),
    fetched: false,
    invalid: NOTHING.invalid,
    mayPass: false,
  };
}

/** The answer that one screen shows: the stored one at once, a newer one when it comes. */
export function createPathReader(
  source: Pick<PathSource, 'peek' | 'load' | 'generation' | 'context'>,
  now: () => number,
) {
  const changes = createEmitter();
  let state = NOTHING;
  let options: ShowOptions = {};
  /** The fetch whose outcome counts. */
  let latest: { readonly generation: number } | null = null;
  let lastFetch: { readonly path: string; readonly at: number; readonly generation: number } | null = null;

  function set(next: Partial<ReaderState>): void {
    state = { ...state, ...next };
    changes.emit();
  }

  async function fetch(path: string, force = false): Promise<void> {
    set(onFetch(state));
    const loading = source.load(path, { ...options, force });
    const own = { generation: source.generation() };
    latest = own;
    const outcome = await loading;
    if (latest !== own) return;
    latest = null;
    const isFresh = outcome.kind === 'fresh';
    lastFetch = isFresh ? { path, at: now(), generation: source.generation() } : null;
    // the lock came between: a form that stands on the body must find it again
    if (outcome.kind === 'gated' && source.context().gated) return set({ inFlight: false });
    // a dimmed body was only there for the wait
    const before = state.bodyPath === path ? state : { ...INITIAL, path };
    const next = onOutcome(before, path, outcome);
    const invalid = outcome.kind === 'invalid' ? outcome.fields : undefined;
    set({
      ...next,
      fetched: isFresh || (state.fetched && next.body !== null),
      invalid: invalid ?? NOTHING.invalid,
      mayPass: outcome.kind === 'offline' || (outcome.kind === 'error' && outcome.lasting !== true),
    });
  }

  return {
    subscribe: changes.on,
    state: () => state,
    /** Null while there is nothing to read. The same path again only takes the options. */
    show(path: string | null, next: ShowOptions = {}): void {
      options = next;
      if (path === state.path) return;
      latest = lastFetch = null;
      const turned = turnTo(state, path, options.dim);
      if (path === null) return set(turned);
      const copy = options.cache === false ? null : source.peek(path);
      const stored = copy && options.isReadable?.(copy.body) !== false ? copy : null;
      if (stored?.isFresh) {
        lastFetch = { path, at: Date.parse(stored.receivedAt), generation: source.generation() };
        return set({ ...turned, ...onPathFresh(turned, path, stored) });
      }
      set({ ...turned, ...onPath(turned, path, stored) });
      void fetch(path);
    },
    /** Somebody looks at the screen, again or after a change. */
    resume(): void {
      const { path } = state;
      const generation = source.generation();
      if (path === null || latest?.generation === generation) return;
      if (lastFetch?.generation !== generation || refocusNeedsFetch(lastFetch, path, now())) void fetch(path);
    },
    refresh(): void {
      if (state.path !== null) void fetch(state.path, true);
    },
    /** The same, but who has asked already need not ask anew. */
    async recover(): Promise<void> {
      if (state.path !== null && !latest) await fetch(state.path);
    },
  };
}
