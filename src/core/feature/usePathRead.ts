import { useEffect, useLayoutEffect, useMemo, useState, useSyncExternalStore } from 'react';

import { INITIAL as NOT_READ, type InvalidField, type ReadView, readView } from '@/core/sync/pull/readState';
import { useIsOnline } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

import { type Choice, useDropRefused } from './choice';
import { dataOf, type Parser } from './dataOf';
import type { FeatureEnv } from './FeatureEnv';
import { type Span, useIsOver } from './isStillOf';
import { lastValue } from './lastValue';
import { useJoinPage } from './pageReads';
import { createPathReader, type ReaderState, type ShowOptions, turnTo } from './pathReader';
import type { PathContext, PathSource } from './pathSource';
import { useEmployeeTurn } from './perOwner';
import { useGate } from './useGate';
import { useIsLookedAt } from './useInView';

/** What a screen draws of one path. */
export interface ReadState<Data = unknown> extends ReadView {
  /** What `parse` made of the body; null unless the status is "ready". */
  readonly data: Data | null;
  /** This screen has the body from the server, so its signed links are live. */
  readonly fetched: boolean;
  /** What the server found fault with in the path itself. */
  readonly invalid: readonly InvalidField[];
  readonly online: boolean;
  refresh(): void;
}

export interface PathReadOptions<Data> extends Omit<ShowOptions, 'isReadable'> {
  readonly parse?: Parser<Data>;
  /** The figures speak of today or of this month: on another day, or in another month, they are not there. */
  readonly of?: Span;
  /** What the path was made from. Refused, it is dropped before the page leads home. */
  readonly choice?: Choice;
}

type Reading = Omit<PathSource, 'write' | 'touch'>;

/** Who reads through the source, and what they are served. */
export function usePathContext<Boot, Served>({
  context,
  subscribe,
}: Pick<PathSource<Boot, Served>, 'context' | 'subscribe'>): PathContext<Boot, Served> {
  useGate(); // locking the phone changes the answer too
  useEmployeeTurn();
  return useSyncExternalStore(subscribe, context, context);
}

const asItIs = (body: unknown) => body;
const UNREADABLE = { status: 'error', body: null, dimmed: false, stale: false, receivedAt: null } as const;

/** Without the body, as if none had come yet. */
const emptied = (state: ReaderState): ReaderState => ({
  ...state,
  body: null,
  bodyPath: null,
  receivedAt: null,
  last: state.last === 'fresh' ? null : state.last,
});

/** The answer to one path of the app API. Null reads nothing, and is "loading". */
export function usePathRead<Data = unknown>(
  source: Reading,
  path: string | null,
  env: FeatureEnv<unknown> | null,
  { parse = asItIs as Parser<Data>, cache, optional, dim, of: span, choice }: PathReadOptions<Data> = {},
): ReadState<Data> {
  const context = usePathContext(source);
  const { gated } = context;
  const isOnline = useIsOnline();
  const isLookedAt = useIsLookedAt();

  // one reader for an employee. It outlasts the lock, so that a form finds its record again
  const [readerOf] = useState(() =>
    lastValue((of: Reading, _turn: object) => createPathReader(of, env?.now ?? clock.now)),
  );
  const reader = readerOf(source, useEmployeeTurn());
  const held = useSyncExternalStore(reader.subscribe, reader.state, reader.state);
  const read = useMemo(() => lastValue((body: unknown) => (body === null ? null : dataOf(parse, body))), [parse]);

  // before the first frame, which then has the stored answer already
  useLayoutEffect(() => {
    if (!gated) reader.show(path, { cache, optional, dim, isReadable: (body) => read(body) !== null });
  }, [reader, gated, path, cache, optional, dim, read]);
  useEffect(() => {
    if (!isLookedAt || gated) return undefined;
    reader.resume();
    let generation = source.generation();
    return source.subscribe(() => {
      if (generation === source.generation()) return;
      generation = source.generation();
      reader.resume();
    });
  }, [source, reader, isLookedAt, gated]);
  useEffect(() => {
    // it was asked for before the bootstrap served it
    if (!context.gated && reader.state().last === 'gated') reader.resume();
  }, [reader, context]);

  // also in the one render before the reader hears of another path
  const now = turnTo(held, path, dim);
  const isOver = useIsOver(span, now.body === null ? null : now.receivedAt, env?.now);
  const state = isOver ? emptied(now) : now;
  const answer = readView(state, gated);
  const isDropped = useDropRefused(choice, answer.status === 'forbidden' || answer.refused === true);
  const view = isDropped ? readView(NOT_READ, gated) : answer;
  const data = view.status === 'ready' ? read(view.body) : null;
  const isUnreadable = data === null && (view.status === 'ready' || (!gated && !isDropped && state.last === 'fresh'));
  const isShown = data !== null && !view.dimmed;

  useJoinPage({
    at: isShown ? view.receivedAt : null,
    hasFailed: state.mayPass,
    isDue: isOver || state.mayPass,
    isBusy: state.inFlight,
    isRefreshing: isShown && view.refreshing,
    mayAsk: isLookedAt && !gated && env?.inert !== true,
    recover: reader.recover,
    refresh: reader.refresh,
  });

  return {
    ...view,
    ...(isUnreadable && (view.dimmed ? { ...UNREADABLE, status: 'loading' as const } : UNREADABLE)),
    refreshing: !gated && state.inFlight,
    data,
    fetched: data !== null && state.fetched,
    invalid: state.invalid,
    online: env?.online ?? isOnline,
    refresh: reader.refresh,
  };
}
