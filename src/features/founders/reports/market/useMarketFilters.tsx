/*
 * Builds the filter chips of the market report and the sheet behind them from one shared list of
 * filters. The view and the level are always offered, while province, company and brand appear
 * once the loaded report has options for them. The choice itself lives in the report state: it is
 * read from there for chips and sheet alike, and the sheet writes it back through setFilter. An
 * empty string stands for the usual choice throughout.
 */
import type { ReactNode } from 'react';

import { msg } from '../../copy/copy';
import { type BoardCopy, useBoardCopy } from '../../copy/useBoardCopy';
import { nameIn } from '../../data/readers';
import { ATC_LEVELS, DEFAULT_ATC, MARKET_VIEWS } from '../../report-wire/reportKeys';
import type { FilterChip } from '../frame/FilterBar';
import { type ReportFilter, useFilterSheet } from '../frame/useFilterSheet';
import type { ReportState } from '../frame/useReportState';
import type { MarketReport } from './parse';

/**
 * The choice is left out because it belongs to the state; the hook adds it before the sheet gets
 * the list.
 */
type Filter = Omit<ReportFilter, 'chosen'>;

/**
 * From the name of a filter to the field of the report's options that feeds it.
 */
const LISTS = { province: 'provinces', company: 'companies', brand: 'brands' } as const;
/**
 * The first view is the default, so reordering MARKET_VIEWS changes it.
 */
const USUAL_VIEW = MARKET_VIEWS[0];

function filtersOf({ t, r, lang }: BoardCopy, report: MarketReport | undefined): readonly Filter[] {
  const level = (n: string) => r(msg('atc_n', { n }));
  const lists = (['province', 'company', 'brand'] as const).flatMap((name): Filter | [] => {
    const options = report?.options[LISTS[name]] ?? [];
    // A filter with nothing to choose is not shown, which is also the case until the report has
    // loaded.
    if (options.length === 0) return [];
    // The empty key clears the filter.
    const all = { key: '', label: t(`founders.all_${LISTS[name]}`) };
    const title = t(`founders.filter_${name}`);
    return { name, title, options: [all, ...options.map((each) => ({ key: each.value, label: nameIn(each, lang) }))] };
  });
  return [
    {
      name: 'view',
      title: t('founders.filter_view'),
      options: MARKET_VIEWS.map((view) => ({
        key: view === USUAL_VIEW ? '' : view,
        label: t(`founders.view_${view}`),
      })),
    },
    {
      name: 'atc_level',
      title: t('founders.filter_level'),
      options: [DEFAULT_ATC, ...ATC_LEVELS.filter((each) => each !== DEFAULT_ATC)].map((each) => ({
        key: each === DEFAULT_ATC ? '' : each,
        label: level(each),
      })),
    },
    ...lists,
  ];
}

/** A chip for each filter, and the sheet that the pressed one opens. */
export function useMarketFilters(state: ReportState<MarketReport>): {
  readonly chips: readonly FilterChip[];
  readonly sheet: ReactNode;
} {
  const copy = useBoardCopy();
  const all = filtersOf(copy, state.q.data);
  // A filter that was never set reads as the empty string, which matches the key of the default
  // option.
  const chosen = (name: string) => state.filters[name] ?? '';
  const lists = all.map(({ name, title, options }) => ({ name, title, options, chosen: chosen(name) }));
  const { open, sheet } = useFilterSheet(lists, state.setFilter);
  const chips = all.map(({ name, title, options }): FilterChip => {
    const value = chosen(name);
    // A default that is spelled out in the state counts as not active, just like the empty string.
    const active = value !== '' && value !== USUAL_VIEW && !(name === 'atc_level' && value === DEFAULT_ATC);
    // An inactive chip looks up the option with the empty key, since defaults are stored under it.
    // If the chosen value is not among the options, the raw value is shown.
    const label = options.find(({ key }) => key === (active ? value : ''))?.label ?? value;
    return {
      key: name,
      label: active || name === 'view' || name === 'atc_level' ? label : title,
      active,
      onPress: () => open(name),
    };
  });
  return { chips, sheet };
}
