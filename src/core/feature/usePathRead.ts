import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';

import { createEmitter } from '@/core/async/emitter';
import {
  type CachedAnswer,
  cachedAnswerIsFresh,
  INITIAL,
  type InvalidField,
  type InvalidFields,
  invalidAfter,
  onFetch,
  onOutcome,
  onPath,
  onPathFresh,
  type ReadOutcome,
  type ReadReducerState,
  type ReadView,
  readView,
  refocusNeedsFetch,
} from '@/core/sync/pull/readState';
import { useIsOnline } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

import type { FeatureEnv } from './FeatureEnv';
import type { PathContext } from './pathSource';
import { useGate } from './useGate';
import { useInView } from './useInView';

interface Reading {
  peek(path: string): CachedAnswer | null;
  load(path: string): Promise<ReadOutcome>;
}

/** The answer that one screen shows: the stored one at once, a newer one when it comes. */
export function createPathReader({ peek, load }: Reading, now: () => number) {
  const changes = createEmitter();
  let state: ReadReducerState = INITIAL;
  let invalid: InvalidFields | null = null;
  let lastFetch: { readonly path: string; readonly at: number } | null = null;

  function set(next: ReadReducerState): void {
    state = next;
    changes.emit();
  }

  async function fetch(path: string): Promise<void> {
    set(onFetch(state));
    const outcome = await load(path);
    if (outcome.kind === 'fresh') lastFetch = { path, at: now() };
    invalid = invalidAfter(invalid, path, outcome, state.path);
    set(onOutcome(state, path, outcome));
  }

  return {
    subscribe: changes.on,
    state: () => state,
    invalid: (): readonly InvalidField[] => (invalid?.path === state.path ? (invalid?.fields ?? []) : []),
    /** Null while there is nothing to read. */
    show(path: string | null): void {
      const cached = path === null ? null : peek(path);
      if (path !== null && cached && cachedAnswerIsFresh(cached, now())) {
        lastFetch = { path, at: Date.parse(cached.receivedAt) };
        return set(onPathFresh(state, path, cached));
      }
      set(onPath(state, path, cached));
      if (path !== null) void fetch(path);
    },
    /** The screen has come back into view. */
    resume(): void {
      if (state.path !== null && !state.inFlight && refocusNeedsFetch(lastFetch, state.path, now()))
        void fetch(state.path);
    },
    refresh(): void {
      if (state.path !== null) void fetch(state.path);
    },
  };
}

/** What a screen draws of one path. */
export interface ReadState extends ReadView {
  /** The path that `body` answers. */
  readonly bodyPath: string | null;
  /** What the server found fault with in the path itself. */
  readonly invalid: readonly InvalidField[];
  readonly online: boolean;
  refresh(): void;
}

type Rights<Boot, Served> = { context(): PathContext<Boot, Served>; subscribe(listener: () => void): () => void };

/** Who reads through the source, and what they are served. */
function usePathContext<Boot, Served>({ context, subscribe }: Rights<Boot, Served>): PathContext<Boot, Served> {
  useGate(); // locking the phone changes the answer too
  return useSyncExternalStore(subscribe, context, context);
}

/** The answer to one path of the app API. Null reads nothing. */
export function usePathRead(
  source: Reading & Rights<unknown, unknown>,
  path: string | null,
  env: FeatureEnv<unknown> | null,
): ReadState {
  const { gated } = usePathContext(source);
  const isOnline = useIsOnline();
  const isInView = useInView();
  const now = env?.now ?? clock.now;
  const [reader, setReader] = useState(() => ({ ...createPathReader(source, now), source }));
  if (reader.source !== source) setReader({ ...createPathReader(source, now), source });
  const state = useSyncExternalStore(reader.subscribe, reader.state, reader.state);

  // before the first frame, which then has the stored answer already
  useLayoutEffect(() => reader.show(gated ? null : path), [reader, gated, path]);
  useEffect(() => {
    if (isInView) reader.resume();
  }, [reader, isInView]);

  return {
    ...readView(state, gated),
    bodyPath: state.bodyPath,
    invalid: reader.invalid(),
    online: env?.online ?? isOnline,
    refresh: reader.refresh,
  };
}
