import type { Ask, State } from '../area';
import { addMonths, monthOf } from '../company/calendar';
import { type Line, type LineFilter, linesOf } from '../company/ledger';
import { type Province, STORES, type Store } from '../company/places';
import { refuse, refuseFields } from '../http/refuse';
import type { Person } from '../people';
import { dayAt, monthAt } from '../sampleTime';
import { brandsOf, seesMoney } from './rights';

/** What a query below /sales asks for, within what its caller may see. A missing list is all of a kind. */
export interface Slice {
  readonly state: State;
  readonly person: Person;
  readonly money: boolean;
  readonly bi: boolean;
  readonly kind: 'month' | 'quarter' | 'year' | 'months';
  readonly year: number;
  /** As 2026-10, ascending; those of a quarter or a year that are still to come too. */
  readonly months: readonly string[];
  /** The last day that counts, when the same days of an earlier period are meant. */
  readonly to?: string;
  readonly brands: readonly string[];
  readonly provinces?: readonly Province[];
  readonly skus?: readonly string[];
  readonly store?: Store;
  /** The caller has narrowed it by more than the period. */
  readonly filtered: boolean;
}

const MONTH = /^\d{4}-(0[1-9]|1[0-2])$/;
const badPeriod = (code: string) => refuseFields([{ field: 'period', code }]);

/** So many months from the first. */
export const monthsFrom = (first: string, count: number): string[] =>
  Array.from({ length: count }, (_, at) => addMonths(first, at));

function periodOf(query: URLSearchParams, current: string): Pick<Slice, 'kind' | 'months'> {
  const [period, months, year, month] = ['period', 'months', 'year', 'month'].map((name) => query.get(name));
  if (period && months) badPeriod('not_allowed');
  if (months) return { kind: 'months', months: months.split(',').toSorted() };
  const named = period ?? (year && month ? `${year}-${month.padStart(2, '0')}` : (year ?? current));
  const [, whole, quarter] = /^(\d{4})(?:-Q([1-4])|-YTD)?$/.exec(named) ?? [];
  if (!whole) return { kind: 'month', months: [named] };
  if (!quarter) return { kind: 'year', months: monthsFrom(`${whole}-01`, 12) };
  return { kind: 'quarter', months: monthsFrom(addMonths(`${whole}-01`, 3 * (Number(quarter) - 1)), 3) };
}

/** The period is `period`, `months`, or `year` with or without `month`; without any it is the current month. */
export function readSlice({ state, query }: Pick<Ask, 'state' | 'query'>, person: Person): Slice {
  const current = monthAt(state);
  const { kind, months } = periodOf(query, current);
  const first = months[0] ?? '';
  const year = first.slice(0, 4);
  const isSound = months.every((month) => MONTH.test(month) && month.startsWith(year));
  if (!isSound || new Set(months).size < months.length) badPeriod('invalid');
  if ((kind === 'months' ? (months.at(-1) ?? '') : first) > current) badPeriod('in_future');

  const list = (name: string) => query.get(name)?.split(',');
  const [brands, provinces, skus] = [list('brand_id'), list('province') as Province[] | undefined, list('sku')];
  const own = brandsOf(person).map(({ id }) => id);
  if (brands?.some((brand) => !own.includes(brand))) refuse(403, 'forbidden');
  const store = ([10, 20] as const).find((no) => STORES[no] === query.get('store'));
  return {
    state,
    person,
    money: seesMoney(person),
    bi: query.get('bi') === '1',
    kind,
    year: Number(year),
    months,
    brands: brands ?? own,
    provinces,
    skus,
    store,
    filtered: Boolean(brands ?? provinces ?? skus ?? store),
  };
}

export const isClosed = ({ state, months }: Slice): boolean => months.every((month) => month < monthAt(state));

/** The period before: the month, the quarter, else the same months of last year. Of one under way, the same days. */
export function previousOf(slice: Slice): Slice {
  const shift = { month: -1, quarter: -3, year: -12, months: -12 }[slice.kind];
  const today = dayAt(slice.state);
  const to = isClosed(slice) ? undefined : addMonths(monthOf(today), shift) + today.slice(7);
  return { ...slice, months: slice.months.map((month) => addMonths(month, shift)), to };
}

/** `more` names the source, and in the channel the sellers. */
export const linesOfSlice = (
  { state, months, to, brands, provinces, skus, store }: Slice,
  more: LineFilter,
): readonly Line[] => linesOf(state, { months, to, brands, provinces, skus, store, ...more });
