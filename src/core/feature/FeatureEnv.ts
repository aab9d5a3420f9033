/** How the last refresh that a screen asked for went. `idle`: there was none, or nothing may be read now. */
export type FetchState = 'idle' | 'in_flight' | 'ok' | 'degraded' | 'not_modified' | 'error';

/**
 * What a test or a preview gives a feature's screens in place of the phone. Each feature has a React context with a
 * record of this kind, which is null in the running app.
 */
export interface FeatureEnv<Source> {
  readonly source?: Source;
  readonly online?: boolean;
  /** Shown in place of the screen's own. */
  readonly fetch?: FetchState;
  readonly now?: () => number;
  /** Nothing leads anywhere, and nothing is changed, fetched or felt. */
  readonly inert?: boolean;
}
