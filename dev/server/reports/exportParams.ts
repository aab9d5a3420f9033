/*
 * Turns the body of an export request into an Order, or refuses it. readOrder checks the kind, the
 * person's capability for it and then the params, before monthsOf works out the period. It then
 * builds a query like that of a sales page, reads the ERP or channel slice with it, and lays the
 * ordered months, provinces and products over the result. The lines are counted last, from the
 * narrowed slice, so the two agree within an Order.
 */
import type { Json, State } from '../area';
import { by } from '../company/by';
import { monthNumber, monthsIn } from '../company/calendar';
import type { Line } from '../company/ledger';
import { PROVINCES, type Province } from '../company/places';
import { PRODUCTS } from '../company/products';
import { type FieldError, fault, refuse, refuseFields } from '../http/refuse';
import { serves } from '../http/served';
import type { Person } from '../people';
import { channelLines, readChannelSlice } from '../sales/channel/channelSlice';
import { erpLines, readErpSlice } from '../sales/erp/erpSlice';
import type { Slice } from '../sales/slice';
import { monthAt } from '../sampleTime';

/**
 * sheets is what a report holds when the body names no sections; pick is the param that a report
 * about one thing can't do without.
 */
export const KINDS = {
  vendaro: { capability: 'sales.vendaro', sheets: ['summary', 'reps', 'products', 'provinces'] },
  vendaro_rep: { capability: 'sales.vendaro', sheets: ['summary', 'products'], pick: 'employee_id' },
  vendaro_product: { capability: 'sales.vendaro.drill', sheets: ['summary'], pick: 'sku_code' },
  vendaro_region: { capability: 'sales.vendaro.drill', sheets: ['summary'], pick: 'key' },
  alpha: { capability: 'sales.alpha', sheets: ['summary', 'products'] },
} as const;
export type Kind = keyof typeof KINDS;

const MONTH = /^\d{4}-(0[1-9]|1[0-2])$/;
const LONGEST = 12;

/** Params that go with a capability of their own. */
const NEEDS = {
  period_from: 'sales.export.range',
  areas: 'sales.export.areas',
  sku_codes: 'sales.export.products',
  employee_ids: 'sales.export.delegates',
  rep_sheets: 'sales.export.rep_sheets',
  delegate: 'sales.vendaro.filters',
};

/**
 * An empty array is still a list, so it wins over the fallbacks behind ??.
 */
const listOf = (value: unknown): string[] | undefined => (Array.isArray(value) ? value.map(String) : undefined);
/** A list, or the one thing that a report is about. */
const oneOrMore = (list: unknown, one: unknown) => listOf(list) ?? (typeof one === 'string' ? [one] : undefined);

export interface Order {
  readonly kind: Kind;
  readonly sheets: readonly string[];
  readonly params: Json;
  readonly months: readonly string[];
  readonly slice: Slice;
  readonly lines: readonly Line[];
}

/**
 * A lone period serves as both ends; an absent one becomes the text 'undefined', which the pattern
 * refuses. Months compare rightly as text because the pattern fixes their width. 2024-01 to
 * 2024-12 is allowed, a distance of 11, and 2024-01 to 2025-01 is too long.
 */
function monthsOf(state: State, { period, period_from: from = period, period_to: to = period }: Json): string[] {
  const [first, last] = [String(from), String(to)];
  const faults: FieldError[] = [
    ...fault(!MONTH.test(first) || !MONTH.test(last) || first > last, 'period', 'invalid'),
    ...fault(last > monthAt(state), 'period', 'in_future'),
    ...fault(monthNumber(last) - monthNumber(first) >= LONGEST, 'period', 'too_long'),
  ];
  if (faults.length > 0) refuseFields(faults);
  return monthsIn({ from: first, to: last });
}

/** What was ordered, counted as the sales pages count it. */
export function readOrder(state: State, person: Person, body: Json): Order {
  const kind = String(body['kind']) as Kind;
  // hasOwn keeps inherited names such as toString from passing as a kind.
  const known = Object.hasOwn(KINDS, kind) ? KINDS[kind] : refuseFields([{ field: 'kind', code: 'invalid' }]);
  if (!serves(state, person, known.capability)) refuse(403, 'forbidden');
  const params = (body['params'] ?? {}) as Json;
  const pick = 'pick' in known ? known.pick : null;
  // Presence alone calls for the capability, so null or an empty list counts too.
  const faults = [
    ...fault(pick && !params[pick], pick ?? '', 'required'),
    ...Object.entries(NEEDS).flatMap(([name, capability]) =>
      fault(params[name] !== undefined && !serves(state, person, capability), name, 'not_served'),
    ),
  ];
  if (faults.length > 0) refuseFields(faults);

  const months = monthsOf(state, params);
  const query = new URLSearchParams({ period: months.at(-1) ?? '' });
  const brands = listOf(params['brand_id']);
  if (brands) query.set('brand_id', brands.join(','));
  const provinces = oneOrMore(params['areas'], params['key']) as Province[] | undefined;
  const skus = oneOrMore(params['sku_codes'], params['sku_code']);
  const isUnknown =
    provinces?.some((key) => !(key in PROVINCES)) || skus?.some((code) => !PRODUCTS.some(({ sku }) => sku === code));
  if (isUnknown) refuseFields([{ field: 'params', code: 'invalid' }]);

  const sheets = listOf(body['sections']) ?? known.sheets;
  const order = { kind, sheets, params, months };
  // Spread last, these replace what the query gave, which knew just the final month. provinces and
  // skus are left out when not ordered, so that the slice keeps its own.
  const narrowed = { kind: 'months', months, ...(provinces && { provinces }), ...(skus && { skus }) } as const;
  if (kind === 'alpha') {
    const { store } = params;
    if (store === 'baghdad' || store === 'erbil') query.set('store', store);
    const slice = { ...readErpSlice({ state, query }, person), ...narrowed };
    return { ...order, slice, lines: erpLines(slice) };
  }
  const { status = 'sale' } = params as { readonly status?: string };
  query.set('status', status);
  const slice = { ...readChannelSlice({ state, query }, person), ...narrowed };
  // A list of employees goes before a single one, and that before the delegate. With none of them
  // the list is empty and all sellers of the slice stay.
  const wanted =
    listOf(params['employee_ids']) ?? listOf([params['employee_id'] ?? params['delegate']].filter(Boolean));
  const sellers = slice.sellers.filter(({ id }) => !wanted?.length || wanted.includes(id));
  // Three distinct ids with two among the slice's sellers give 2 < 3: a refusal, not a report with
  // someone silently left out.
  if (wanted && sellers.length < wanted.length) refuse(403, 'forbidden');
  const own = { ...slice, sellers };
  return { ...order, slice: own, lines: channelLines(own) };
}

export const bySeller = (lines: readonly Line[]) => by(lines, ({ invoice }) => invoice.seller ?? '');
