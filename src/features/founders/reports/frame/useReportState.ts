import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';

import type { CachedRead } from '@/core/feature/useCachedRead';
import { baghdadDay } from '@/core/format/days';
import { clock } from '@/platform/clock/clock';

import { type FoundersPeriod, paramOf, type RouteParams } from '../../copy/period';
import type { ReportEnvelope } from '../../report-wire/envelope';
import { cleanFilters, type ReportFilters, routeState } from '../../report-wire/reportPaths';
import { PERIOD_SUPPORT, resolveFor } from './periods';
import type { ReportKind } from './ReportKind';
import { useReport } from './useReport';

type Values = Readonly<Record<string, string | null>>;

/** What a report's screen shows, and the ways to change it. */
export interface ReportState<Report> {
  readonly filters: ReportFilters;
  readonly period: FoundersPeriod | null;
  readonly compare: boolean;
  readonly q: CachedRead<Report>;
  /** A period that the report cannot show changes nothing. */
  setPeriod(period: FoundersPeriod | null): void;
  setCompare(compare: boolean): void;
  /** An empty value takes the filter off. */
  setFilter(name: string, value: string | null): void;
  setFilters(values: Values): void;
}

type Chosen = Pick<ReportState<unknown>, 'filters' | 'period' | 'compare'>;

/** Begins with the route's parameters, and begins again when they change. What is chosen here never goes back there. */
export function useReportState<Report extends ReportEnvelope>(kind: ReportKind<Report>): ReportState<Report> {
  const { key } = kind;
  const params: RouteParams = useLocalSearchParams();
  const canCompare = PERIOD_SUPPORT[key]?.compare === true;
  const given: Chosen = { ...routeState(key, params), compare: canCompare && paramOf(params['compare']) === 'prev' };
  // the parameters are a new record at every render
  const route = JSON.stringify(given);
  const [state, setState] = useState({ route, chosen: given });
  const chosen = state.route === route ? state.chosen : given;
  // at once, or a way back to the first route would bring its old choices with it
  if (state.route !== route) setState({ route, chosen: given });
  // several changes may come before the next render
  const change = (next: (last: Chosen) => Partial<Chosen>) =>
    setState((last) => ({ ...last, chosen: { ...last.chosen, ...next(last.chosen) } }));
  const setFilters = (values: Values) =>
    change(({ filters }) => ({ filters: cleanFilters(key, { ...filters, ...values }) }));

  return {
    ...chosen,
    q: useReport(kind, chosen),
    setPeriod(period) {
      const fitted = period && resolveFor(key, period, baghdadDay(clock.now()));
      if (fitted || !period) change(() => ({ period: fitted }));
    },
    setCompare: (compare) => change(() => ({ compare: compare && canCompare })),
    setFilter: (name, value) => setFilters({ [name]: value }),
    setFilters,
  };
}
