/*
 * Holds the rules for the filters that the company lists share. Each change goes through
 * `companyReducer`, which normalises the result and keeps the old object when nothing differs, so
 * callers may compare states by identity. `companyEffective` then derives from the held filters
 * what may be read now, without altering them. The sheet's draft goes through the same reducer, so
 * a draft and the state in force follow the same rules.
 */
import { lookUp } from '@/core/feature/lookUp';
import type { InvalidField } from '@/core/sync/pull/readState';

import type { FieldBootstrap } from '../reading/fieldBootstrap';
import type { FieldServed } from '../reading/fieldServed';
import type { FieldViewer } from '../reading/fieldViewer';
import { type DatePick, windowProblem } from './dateWindow';

/**
 * Used twice: to stop a draft from growing and to cut a list refused as `too_many`.
 */
export const MAX_BRANDS = 5;

/**
 * `kind` decides the query parameter the id is sent under, so the same id under another kind is
 * another pick.
 */
export interface WhoPick {
  readonly kind: 'rep' | 'supervisor' | 'team_leader';
  readonly id: string;
  /** As it read when it was picked, for when the options no longer hold the person. */
  readonly label?: string | null;
}

/** What those who see the whole company have narrowed its lists to. Empty and null stand for all. */
export interface CompanyFilters {
  readonly brands: readonly string[];
  readonly who: WhoPick | null;
  readonly date: DatePick | null;
}

export type CompanyScreen = 'visits' | 'opportunities' | 'pharmacies';

export type CompanyAction =
  | { readonly type: 'brands'; readonly ids: readonly string[] }
  | { readonly type: 'who'; readonly who: WhoPick | null }
  | { readonly type: 'date'; readonly date: DatePick | null }
  | { readonly type: 'set'; readonly filters: CompanyFilters }
  | { readonly type: 'refused'; readonly fields: readonly InvalidField[]; readonly allowed?: readonly string[] }
  | { readonly type: 'gone' | 'reset' };

/**
 * The one empty state. The reducer returns this object whenever the filters come out empty, so it
 * can be tested by identity.
 */
export const NO_COMPANY_FILTERS: CompanyFilters = Object.freeze({ brands: [], who: null, date: null });

/**
 * Drops doubles and empty ids and sorts, so the order of tapping does not matter: `b`, `a`, `b`
 * and an empty id become `a`, `b`.
 */
const normBrands = (ids: readonly string[]): string[] => [...new Set(ids)].filter(Boolean).toSorted();
export const whoValue = ({ kind, id }: WhoPick): string => `${kind}:${id}`;

/**
 * Brands count in their order, so they must be normalised first. JSON writes an undefined entry of
 * an array as null, so a missing label equals a null one. A changed label does count as a change.
 */
const signature = ({ brands, who, date }: CompanyFilters): string =>
  JSON.stringify([
    brands,
    who && [whoValue(who), who.label],
    date?.kind === 'custom' ? [date.from, date.to] : date?.kind,
  ]);
const sameFilters = (a: CompanyFilters, b: CompanyFilters): boolean => signature(a) === signature(b);

/**
 * From the parameter the server names to the filter it came from. Several lead to one filter,
 * since a date goes out as a period or as two days.
 */
const MEMBER_OF = {
  period: 'date',
  from: 'date',
  to: 'date',
  rep_id: 'who',
  employee_id: 'who',
  supervisor_id: 'who',
  team_leader_id: 'who',
} as const;

/**
 * A refused `brand_id` names a single brand, so nothing is left to keep. For `brand_ids` a code
 * other than the two handled here clears the list.
 */
function refusedBrands(brands: readonly string[], { field, code }: InvalidField, allowed?: readonly string[]) {
  if (field !== 'brand_ids') return [];
  const narrowed =
    code === 'too_many'
      ? brands.slice(0, MAX_BRANDS)
      : brands.filter((id) => code === 'not_allowed' && allowed?.includes(id));
  // the same pick would only be refused again
  return narrowed.length < brands.length ? narrowed : [];
}

/**
 * A field that belongs to no filter leaves `held` as it is.
 */
function afterRefusal(held: CompanyFilters, error: InvalidField, allowed?: readonly string[]): CompanyFilters {
  if (/^brand_ids?$/.test(error.field)) return { ...held, brands: refusedBrands(held.brands, error, allowed) };
  const member = lookUp(MEMBER_OF, error.field);
  return member ? { ...held, [member]: null } : held;
}

function changed(state: CompanyFilters, action: CompanyAction): CompanyFilters {
  switch (action.type) {
    case 'brands':
      return { ...state, brands: action.ids };
    case 'who':
      return { ...state, who: action.who };
    case 'date':
      return { ...state, date: action.date };
    case 'set':
      return action.filters;
    case 'refused':
      // Errors are applied in turn, each on what the one before left.
      return action.fields.reduce((held, error) => afterRefusal(held, error, action.allowed), state);
    // The person goes; brands and date stay.
    case 'gone':
      return { ...state, who: null };
    default:
      return NO_COMPANY_FILTERS;
  }
}

/** The same state where nothing changes: that is what ends a round of refusals. */
export function companyReducer(state: CompanyFilters, action: CompanyAction): CompanyFilters {
  // Normalised after every kind of action, `set` included, so no caller has to sort or remove
  // doubles.
  const { brands, who, date } = changed(state, action);
  const next = { brands: normBrands(brands), who, date };
  if (sameFilters(state, next)) return state;
  return sameFilters(next, NO_COMPANY_FILTERS) ? NO_COMPANY_FILTERS : next;
}

/** What is read, and so what the pills name: no window that would be refused, and one brand where several cannot go. */
export function companyEffective(held: CompanyFilters, multi: boolean, now: number): CompanyFilters {
  // Only days picked by hand can go bad. The held pick is left alone.
  const date = held.date?.kind === 'custom' && windowProblem(held.date, now) ? null : held.date;
  // By way of the reducer, so filters that need no correction come back as the same object. An
  // undefined end makes `slice` keep all brands.
  return companyReducer(held, {
    type: 'set',
    filters: { ...held, date, brands: held.brands.slice(0, multi ? undefined : 1) },
  });
}

/** A tap on a brand's chip; the empty value is the chip for all. */
export function draftBrand(draft: CompanyFilters, value: string, multi: boolean): CompanyFilters {
  const pick = (ids: readonly string[]) => companyReducer(draft, { type: 'brands', ids });
  if (!value) return pick([]);
  // Before the limit is looked at, so a brand can still be taken off when five are held.
  if (draft.brands.includes(value)) return pick(draft.brands.filter((id) => id !== value));
  if (!multi) return pick([value]);
  // At the limit the draft itself comes back, unchanged.
  return draft.brands.length < MAX_BRANDS ? pick([...draft.brands, value]) : draft;
}

/**
 * False as well while there is no `boot`.
 */
export const filtersWindowServed = (boot: FieldBootstrap | null): boolean =>
  boot?.served_capabilities.includes('field.filters.window') === true;
export const filtersBrandsServed = (boot: FieldBootstrap | null): boolean =>
  boot?.served_capabilities.includes('field.filters.brands') === true;

/**
 * All three must hold: the server takes windows, it serves this screen, and the viewer's scope is
 * `cm` or `all`.
 */
export const companyMode = (
  windowServed: boolean,
  served: FieldServed,
  { scope }: FieldViewer,
  screen: CompanyScreen,
): boolean => windowServed && served[screen] && (scope === 'cm' || scope === 'all');
