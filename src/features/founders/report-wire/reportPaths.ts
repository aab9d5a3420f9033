/*
 * Builds the API paths of the reports and converts between a screen's route parameters and its
 * filters and period. The paths that take filters pass them through `cleanFilters`, so a name
 * foreign to the report never gets into the query. `routeState` reads the parameters when a screen
 * opens, and `routeParams` writes the state back in the same form.
 */
import { pathOf, withQuery } from '@/core/net/paths';

import { type FoundersPeriod, paramOf, periodFromParams, periodParams, type RouteParams } from '../copy/period';
import { DEFAULT_PERIOD, FILTER_KEYS, type ReportKey } from './reportKeys';

/** By the report's own `FILTER_KEYS`; none is empty. */
export type ReportFilters = Readonly<Record<string, string>>;

const API = '/founders/reports';

export function cleanFilters(key: ReportKey, raw: Readonly<Record<string, unknown>> | null | undefined): ReportFilters {
  const entries = FILTER_KEYS[key].flatMap((name) => {
    const given = raw?.[name];
    // A number becomes its text, so 10 gives '10' and 0 is kept as '0'. Anything else is left to
    // `paramOf`.
    const value = Number.isFinite(given) ? String(given) : paramOf(given);
    return value ? [[name, value] as const] : [];
  });
  return Object.fromEntries(entries);
}

const without = (filters: ReportFilters, name: string): ReportFilters =>
  Object.fromEntries(Object.entries(filters).filter(([key]) => key !== name));

/** Sorted, so that the same question is the same path, and with it the same entry of the cache. */
export function queryString(params: Readonly<Record<string, string | null | undefined>>): string {
  // Drops null, undefined and empty text, which is how `compare: null` leaves no trace in the
  // path.
  const given = Object.entries(params).filter(([, value]) => value);
  // Keys of one object are distinct, so the comparison needs no case for equal ones.
  return withQuery('', Object.fromEntries(given.toSorted(([a], [b]) => (a < b ? -1 : 1))));
}

export const hubPath = (period: FoundersPeriod | null): string => API + queryString(periodParams(period));

export function reportPath(
  key: ReportKey,
  filters: ReportFilters,
  period: FoundersPeriod | null,
  compare = false,
): string {
  const params = { ...cleanFilters(key, filters), ...periodParams(period), compare: compare ? 'prev' : null };
  return `${API}/${key}${queryString(params)}`;
}

export function vendaroLinesPath(customer: string, filters: ReportFilters, period: FoundersPeriod | null): string {
  const own = without(cleanFilters('vendaro_top', filters), 'min_iqd');
  // `customer` stands last so that nothing spread before it can replace it; its place in the path
  // still comes from the sorting.
  return `${API}/vendaro_top/lines${queryString({ ...own, ...periodParams(period), customer })}`;
}

export function marketClassPath(code: string, filters: ReportFilters, period: FoundersPeriod | null): string {
  const own = without(cleanFilters('market', filters), 'view');
  // The code is encoded as one segment: 'A/2' becomes 'A%2F2' and adds no level to the path.
  return pathOf(API, 'market', 'class', code) + queryString({ ...own, ...periodParams(period) });
}

/** What a report's screen starts from. */
export const routeState = (
  key: ReportKey,
  params: RouteParams,
): { readonly filters: ReportFilters; readonly period: FoundersPeriod | null } => ({
  filters: cleanFilters(key, params),
  period: periodFromParams(params) ?? DEFAULT_PERIOD[key] ?? null,
});

/** The same as parameters of the report's route, and of an export. */
export const routeParams = (
  key: ReportKey,
  filters: ReportFilters,
  period: FoundersPeriod | null,
): Readonly<Record<string, string>> => ({ ...cleanFilters(key, filters), ...periodParams(period) });
