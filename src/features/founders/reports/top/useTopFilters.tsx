/*
 * Makes the filter chips of the report and the sheets behind them. The lists are built anew on
 * each render from the saved filters and the latest report, and a choice goes back through
 * setFilters, so the only state kept here is whether the further sheet is visible. In the lists an
 * empty key means that nothing is chosen.
 */
import { type ReactNode, useState } from 'react';

import { type BoardCopy, useBoardCopy } from '../../copy/useBoardCopy';
import type { FilterChip } from '../frame/FilterBar';
import { type ReportFilter, useFilterSheet } from '../frame/useFilterSheet';
import type { ReportState } from '../frame/useReportState';
import { MoreSheet } from './MoreSheet';
import { VENDARO_STORES, type VendaroTopReport } from './parse';

type State = ReportState<VendaroTopReport>;

/** Where, which brand, and of a brand which item. */
function filtersOf({ t }: BoardCopy, { filters, q: { data } }: State): readonly ReportFilter[] {
  // a brand or an item may have been saved in the other language: the report says what it is called now
  const brand = filters['brand'] ? (data?.brand ?? filters['brand']) : '';
  // The saved filter decides whether there is a choice, and the report only how it is named. With
  // no saved item this stays empty, whatever the report says.
  const item = filters['item'] ? (data?.item ?? filters['item']) : '';
  const brands = data?.options.brands ?? [];
  // The lookup needs the brand's name as the report now gives it. Before an answer, or for a brand
  // that is not listed, only "all items" is on offer.
  const items = brands.find(({ key }) => key === brand)?.items ?? [];
  const named = (key: string) => ({ key, label: key });
  return [
    {
      name: 'store',
      title: t('founders.vt_region'),
      options: VENDARO_STORES.map((store) => ({
        key: store === 'all' ? '' : store,
        label: t(`founders.vt_store_${store}`),
      })),
      chosen: filters['store'] === 'all' ? '' : (filters['store'] ?? ''),
    },
    {
      name: 'brand',
      title: t('founders.filter_brand'),
      options: [{ key: '', label: t('founders.all_brands') }, ...brands.map(({ key }) => named(key))],
      chosen: brand,
    },
    ...(brand
      ? [
          {
            name: 'item',
            title: t('founders.col_item'),
            options: [{ key: '', label: t('founders.vt_all_items') }, ...items.map(named)],
            chosen: item,
          },
        ]
      : []),
  ];
}

/** The chips of the report's own filters, and their sheets. */
export function useTopFilters(state: State): {
  readonly chips: readonly FilterChip[];
  readonly sheets: ReactNode;
  readonly open: (name: string) => void;
} {
  const copy = useBoardCopy();
  const [isMore, setMore] = useState(false);
  const { filters, setFilters } = state;
  const lists = filtersOf(copy, state);
  // the items of one brand are none of another's
  const { open, sheet } = useFilterSheet(lists, (name, key) =>
    setFilters(name === 'brand' ? { brand: key, item: null } : { [name]: key }),
  );
  // A saved brand can be missing from the options, for instance before the report has come; its
  // chip then shows the key itself. The last chip is lit by a minimum or by included cancelled
  // orders, but not by 'exclude', which is the default.
  return {
    chips: [
      ...lists.map(({ name, options, chosen }) => ({
        key: name,
        label: options.find(({ key }) => key === chosen)?.label ?? chosen,
        active: chosen !== '',
        // Opens the sheet of the list with this name, so the name is both the chip's key and the
        // filter's.
        onPress: () => open(name),
      })),
      {
        key: 'more',
        icon: 'sliders',
        label: copy.t('founders.vt_more'),
        active: Boolean(filters['min_iqd']) || filters['cancelled'] === 'include',
        onPress: () => setMore(true),
      },
    ],
    sheets: (
      <>
        {sheet}
        <MoreSheet visible={isMore} state={state} onClose={() => setMore(false)} />
      </>
    ),
    open,
  };
}
