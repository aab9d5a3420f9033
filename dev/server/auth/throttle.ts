import { type State, perState } from '../area';
import { refuse } from '../http/refuse';

const TRIES = 5;
const WINDOW_MS = 15 * 60_000;

const failuresOf = perState(() => new Map<string, number[]>());

const recent = (state: State, who: string) =>
  (failuresOf(state).get(who) ?? []).filter((at) => at > state.now() - WINDOW_MS);

/** After five wrong passwords in a quarter of an hour the next one has to wait, also for a number nobody has. */
export function refuseThrottled(state: State, who: string): void {
  const failures = recent(state, who);
  if (failures.length < TRIES) return;
  const wait = Math.ceil(((failures[0] ?? 0) + WINDOW_MS - state.now()) / 1000);
  refuse(429, 'too_many_attempts', { retry_after_s: wait });
}

export function noteFailure(state: State, who: string): void {
  failuresOf(state).set(who, [...recent(state, who), state.now()]);
}

export function forgetFailures(state: State, who: string): void {
  failuresOf(state).delete(who);
}
