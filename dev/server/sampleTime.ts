import type { State } from './area';

export type Clock = Pick<State, 'now'>;

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
/** Baghdad keeps UTC+3 all year. */
const OFFSET = 3 * HOUR;

export const baghdadDay = (moment: number): string => new Date(moment + OFFSET).toISOString().slice(0, 10);

/** Samples are dated from the day of the start, so that they never grow old: -1 is yesterday in Baghdad. */
export function dayAt(state: Clock, shift = 0): string {
  return baghdadDay(state.now() + shift * DAY);
}

/** A Baghdad wall time on such a day, in epoch milliseconds. */
export function momentAt(state: Clock, shift: number, clock: string): number {
  return Date.parse(`${dayAt(state, shift)}T${clock}:00+03:00`);
}

export const isoAt = (state: Clock, shift: number, clock: string) =>
  new Date(momentAt(state, shift, clock)).toISOString();

/** The month as YYYY-MM: 0 is this one, -1 the one before. */
export function monthAt(state: Clock, shift = 0): string {
  const [year = 0, month = 1] = dayAt(state).split('-').map(Number);
  return new Date(Date.UTC(year, month - 1 + shift)).toISOString().slice(0, 7);
}
