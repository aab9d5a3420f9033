import type { State } from '../../area';
import { type Span, firstDayOf, monthsIn, within } from '../calendar';
import { type FieldWork, firstVisitMonth, pastWork, thisMorning } from './sampleVisits';

/** The sample work of the months that a span touches. No other month is made. */
export function sampleWork(state: State, { from, to }: Partial<Span>): readonly FieldWork[] {
  const months = monthsIn({ from: firstVisitMonth(state), to: firstDayOf(state) });
  const touched = months.filter((month) => within(month, { from: from?.slice(0, 7), to }));
  return [...touched.map((month) => pastWork(state, month)), thisMorning(state)];
}

/** The samples with a state's own records laid over them, oldest first. */
export function overlaid<T extends { readonly id: string; readonly started_at: string }>(
  samples: readonly T[],
  own: ReadonlyMap<string, T>,
  fits: (record: T) => boolean,
): readonly T[] {
  const all = [...samples.filter(({ id }) => !own.has(id)), ...own.values()].filter((record) => fits(record));
  return own.size === 0 ? all : all.toSorted((a, b) => Date.parse(a.started_at) - Date.parse(b.started_at));
}
