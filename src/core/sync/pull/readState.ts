/** An answer that a screen shows, and when it came. */
export interface CachedAnswer<Body = unknown> {
  readonly body: Body;
  readonly receivedAt: string;
}

export interface InvalidField {
  readonly field: string;
  readonly code: string;
  readonly index?: number;
}

/** What became of a fetch. */
export type ReadOutcome<Body = unknown> =
  | ({ readonly kind: 'fresh' } & CachedAnswer<Body>)
  | { readonly kind: 'not_found' | 'not_served' | 'forbidden' | 'gated' | 'offline' }
  /** `lasting`: the same question will meet the same answer. */
  | { readonly kind: 'error'; readonly lasting?: true }
  | { readonly kind: 'invalid'; readonly fields?: readonly InvalidField[] };

/** What a screen keeps that shows the answer to a path. */
export interface ReadReducerState<Body = unknown> {
  /** Wanted now; null while there is nothing to show. */
  readonly path: string | null;
  readonly body: Body | null;
  /** The path that `body` answers. */
  readonly bodyPath: string | null;
  readonly receivedAt: string | null;
  /** `body` was stored on the phone, and no fetch has confirmed it yet. */
  readonly cached: boolean;
  readonly inFlight: boolean;
  /** How the last fetch for `path` ended. */
  readonly last: ReadOutcome['kind'] | null;
}

export interface ReadView<Body = unknown> {
  readonly status: 'gated' | 'hidden' | 'not_found' | 'forbidden' | 'offline_empty' | 'error' | 'loading' | 'ready';
  readonly body: Body | null;
  /** `body` answers another path than the one that is wanted now. */
  readonly dimmed: boolean;
  /** The last refresh failed. */
  readonly stale: boolean;
  readonly receivedAt: string | null;
  readonly refreshing: boolean;
  /** The server found fault with what was asked. */
  readonly refused?: true;
}

export const INITIAL: ReadReducerState<never> = {
  path: null,
  body: null,
  bodyPath: null,
  receivedAt: null,
  cached: false,
  inFlight: false,
  last: null,
};

/** The screen wants a path. The answer before it stays in view until there is another. */
export function onPath<Body>(
  state: ReadReducerState<Body>,
  path: string | null,
  cached?: CachedAnswer<Body> | null,
): ReadReducerState<Body> {
  if (path === null || !cached) return { ...state, path, inFlight: path !== null, last: null };
  const { body, receivedAt } = cached;
  return { path, body, receivedAt, bodyPath: path, cached: true, inFlight: true, last: null };
}

/** The stored answer is young enough to go without a fetch. */
export const onPathFresh = <Body>(
  _state: ReadReducerState<Body>,
  path: string,
  { body, receivedAt }: CachedAnswer<Body>,
): ReadReducerState<Body> => ({
  path,
  body,
  receivedAt,
  bodyPath: path,
  cached: false,
  inFlight: false,
  last: 'fresh',
});

export const onFetch = <Body>(state: ReadReducerState<Body>): ReadReducerState<Body> => ({ ...state, inFlight: true });

/** A fetch of `bodyPath` has ended. */
export function onOutcome<Body>(
  state: ReadReducerState<Body>,
  bodyPath: string | null,
  outcome: ReadOutcome<Body>,
): ReadReducerState<Body> {
  if (bodyPath !== state.path) return state;
  const ended = { ...state, inFlight: false, last: outcome.kind };
  switch (outcome.kind) {
    case 'fresh':
      return { ...ended, body: outcome.body, receivedAt: outcome.receivedAt, bodyPath, cached: false };
    case 'offline':
    case 'error':
    case 'invalid':
      return ended;
    default:
      // what the employee may not see, or what is gone, must not stay in view
      return { ...ended, body: null, receivedAt: null, bodyPath: null, cached: false };
  }
}

export interface InvalidFields {
  readonly path: string;
  readonly fields: readonly InvalidField[];
}

/** The wrong fields to show after a fetch of `path`. */
export function invalidAfter(
  previous: InvalidFields | null,
  path: string,
  outcome: ReadOutcome,
  currentPath: string | null,
): InvalidFields | null {
  if (path !== currentPath) return previous;
  if (outcome.kind === 'invalid' && outcome.fields) return { path, fields: outcome.fields };
  return previous?.path === path ? null : previous;
}

const NOTHING = { body: null, dimmed: false, stale: false, receivedAt: null, refreshing: false } as const;
const REFUSALS = { gated: 'gated', not_served: 'hidden', not_found: 'not_found', forbidden: 'forbidden' } as const;

/** `gated`: the phone is not in a state in which data may be shown. */
export function readView<Body>(state: ReadReducerState<Body>, gated: boolean): ReadView<Body> {
  const { body, last, inFlight, receivedAt } = state;
  if (gated) return { ...NOTHING, status: 'gated' };
  if (last !== null && last in REFUSALS) return { ...NOTHING, status: REFUSALS[last as keyof typeof REFUSALS] };
  const refused = last === 'invalid' ? ({ refused: true } as const) : {};
  const failed = last === 'offline' || last === 'error' || last === 'invalid';
  if (body === null) {
    if (!failed) return { ...NOTHING, status: 'loading', refreshing: inFlight };
    return { ...NOTHING, status: last === 'offline' ? 'offline_empty' : 'error', ...refused };
  }
  const dimmed = state.bodyPath !== state.path;
  return { status: 'ready', body, receivedAt, refreshing: inFlight, dimmed, stale: failed, ...refused };
}

/** A younger answer is not fetched again when its screen comes back into view. */
export const REFOCUS_FRESH_MS = 90_000;

/** Whatever was read up to here may be overtaken by a change of sales data. */
let salesChangedAt = 0;

const isFresh = (at: number, now: number) => at > salesChangedAt && now - at < REFOCUS_FRESH_MS;

export function cachedAnswerIsFresh(cached: Pick<CachedAnswer, 'receivedAt'> | null | undefined, now: number): boolean {
  const at = Date.parse(cached?.receivedAt ?? '');
  return now >= at && isFresh(at, now);
}

export const refocusNeedsFetch = (
  lastFetch: { readonly path: string; readonly at: number } | null,
  path: string,
  now: number,
): boolean => lastFetch?.path !== path || !isFresh(lastFetch.at, now);

/** After every change of sales data that the server took. */
export function invalidateSalesReads(now = Date.now()): void {
  salesChangedAt = Math.max(salesChangedAt, now);
}
