import { addDays, DAY_MS } from '../../../src/core/format/days';
import { type State, perState } from '../area';
import { baghdadDay, dayAt } from '../sampleTime';

const FRIDAY = 5;

/** Baghdad days, both ends included. */
export interface Span {
  readonly from: string;
  readonly to: string;
}

export const dayNumber = (day: string): number => Date.parse(day) / DAY_MS;
export const isWorkday = (day: string): boolean => new Date(day).getUTCDay() !== FRIDAY;
export const workdayUpTo = (day: string): string => (isWorkday(day) ? day : addDays(day, -1));
export const workdayFrom = (day: string): string => (isWorkday(day) ? day : addDays(day, 1));
export const within = (day: string, { from, to }: Partial<Span>): boolean =>
  (from === undefined || day >= from) && (to === undefined || day <= to);

export const daysIn = ({ from, to }: Span): string[] =>
  Array.from({ length: dayNumber(to) - dayNumber(from) + 1 }, (_, at) => addDays(from, at));

export const monthOf = (day: string): string => day.slice(0, 7);
export const monthNumber = (month: string): number => Number(month.slice(0, 4)) * 12 + Number(month.slice(5, 7)) - 1;
export const addMonths = (month: string, months: number): string =>
  new Date(Date.UTC(Number(month.slice(0, 4)), Number(month.slice(5, 7)) - 1 + months)).toISOString().slice(0, 7);
export const spanOf = (month: string): Span => ({
  from: `${month}-01`,
  to: addDays(`${addMonths(month, 1)}-01`, -1),
});
export const monthsIn = ({ from, to }: Span): string[] =>
  Array.from({ length: monthNumber(to) - monthNumber(from) + 1 }, (_, at) => addMonths(from, at));

/** The month up to today; with a shift, the same days of another month. */
export function monthSoFar(state: State, shift = 0): Span {
  const today = dayAt(state);
  const month = addMonths(today, shift);
  const { from, to } = spanOf(month);
  const same = month + today.slice(7);
  return { from, to: same < to ? same : to };
}

/** So many minutes after Baghdad's midnight. Instants are UTC texts, so they compare as texts. */
export const instantOn = (day: string, minutes: number): string =>
  new Date(Date.parse(day) + (minutes - 180) * 60_000).toISOString();
export const nowOf = (state: State): string => new Date(state.now()).toISOString();

/** When the state began. Samples are dated from it, so they stay where they are when the clock is moved. */
export const startOf = perState((state) => state.now());
export const firstDayOf = (state: State): string => baghdadDay(startOf(state));
