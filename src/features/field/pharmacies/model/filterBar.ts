import { numberOf } from '@/core/feature/parse';
import { counted, num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import { type FilterKey, type Pick, PICKS, type PharmacyListFilters, SORTS, type Status } from '../data/filters';
import type { PharmacyCounts, TagCounts } from '../data/pharmacyRecords';
import type { Choices } from './filterChoices';

export interface PharmacyFilterState {
  readonly filters: PharmacyListFilters;
  readonly options: Choices;
  readonly manager: boolean;
  /** The server's choices are there. */
  readonly server: boolean;
  readonly areasPending: boolean;
  /** The tagged view: it has no tiles, so the status is a filter as the others. */
  readonly tabs: boolean;
}

export interface CountTile {
  readonly key: Status;
  readonly figure: string;
  readonly label: string;
  readonly tone: 'ink' | 'amber' | 'plum';
  readonly selected: boolean;
  readonly a11y: string;
}

export interface TagTab {
  readonly key: string;
  readonly label: string;
  readonly count: string;
  readonly selected: boolean;
  readonly a11y: string;
}

export interface BarPill {
  readonly key: FilterKey;
  readonly label: string;
  readonly on: boolean;
}

export interface OptionSheetModel {
  readonly key: FilterKey;
  readonly title: string;
  readonly searchable: boolean;
  readonly options: readonly { readonly value: string; readonly label: string; readonly selected: boolean }[];
}

const TITLES = {
  team: ['field.filter_team', 'field.all_teams'],
  rep: ['field.who_rep', 'field.all_reps'],
  area: ['field.filter_area', 'field.all_areas'],
  brand: ['sales.brand', 'field.all_brands'],
} as const satisfies Readonly<Record<Pick, readonly [TextKey, TextKey]>>;

const STATUS_TEXTS = { quiet: 'field.no_order_60_days', direct: 'field.buys_elsewhere' } as const;

/** A tag in the words of a manager, and of a representative. */
export const TAG_TEXTS = {
  customer: ['field.tag_through_team', 'field.tag_through_you'],
  opportunity: ['field.tag_opportunity', 'field.tag_opportunity'],
  colleague: ['field.tag_colleague', 'field.tag_colleague'],
} as const satisfies Readonly<Record<string, readonly [TextKey, TextKey]>>;
const TABS = ['all', 'customer', 'opportunity', 'colleague'] as const;

export function countTiles(ctx: ViewContext, counts: PharmacyCounts, status: Status): CountTile[] {
  const tile = (key: 'quiet' | 'direct', tone: CountTile['tone']): CountTile => {
    const [figure, label] = [num(ctx, counts[key]) ?? '', ctx.t(STATUS_TEXTS[key])];
    return { key, figure, label, tone, selected: status === key, a11y: `${figure} ${label}` };
  };
  const { pharmacies } = counts;
  const label = ctx.t('field.pharmacies_word', { count: pharmacies ?? 0 });
  return [
    {
      key: 'all',
      figure: num(ctx, pharmacies) ?? '',
      label,
      tone: 'ink',
      selected: status === 'all',
      a11y: counted(ctx, 'field.pharmacies_n', pharmacies) ?? label,
    },
    tile('quiet', 'amber'),
    tile('direct', 'plum'),
  ];
}

export function tagTabs(ctx: ViewContext, counts: TagCounts | null, chosen: string, team: boolean): TagTab[] {
  if (!counts) return [];
  return TABS.map((key) => {
    const label = ctx.t(key === 'all' ? 'common.all' : TAG_TEXTS[key][team ? 0 : 1]);
    const count = num(ctx, numberOf(counts[key])) ?? '';
    return { key, label, count, selected: key === chosen, a11y: `${label} ${count}`.trim() };
  });
}

function shown({ filters, options, manager, server, areasPending }: PharmacyFilterState, key: Pick): boolean {
  // a choice in force can always be taken back
  if (filters[key] !== null) return true;
  const count = options[key].length;
  if (key === 'team') return manager && count > 0;
  if (key === 'rep') return manager && count > 1;
  // the phone narrows by area itself
  if (key === 'area') return (server && areasPending) || count > 1;
  return server && count > 1;
}

export function filterBar(ctx: ViewContext, state: PharmacyFilterState): BarPill[] {
  const { filters, options, tabs } = state;
  const { status, sort } = filters;
  const picks = PICKS.filter((key) => shown(state, key)).map((key): BarPill => {
    const chosen = options[key].find(({ value }) => value === filters[key]);
    return { key, label: chosen?.label ?? ctx.t(TITLES[key][0]), on: filters[key] !== null };
  });
  const label = ctx.t(status === 'all' ? 'field.status_filter' : STATUS_TEXTS[status]);
  return [
    ...picks,
    ...(tabs ? [{ key: 'status', label, on: status !== 'all' } as const] : []),
    { key: 'sort', label: ctx.t(`field.sort_${sort}`), on: false },
  ];
}

export function filterSheet(
  ctx: ViewContext,
  key: FilterKey,
  { filters, options }: globalThis.Pick<PharmacyFilterState, 'filters' | 'options'>,
): OptionSheetModel {
  const sheet = (title: TextKey, chosen: string, entries: readonly (readonly [string, string])[]) => ({
    key,
    title: ctx.t(title),
    searchable: key !== 'sort' && key !== 'status',
    options: entries.map(([value, label]) => ({ value, label, selected: value === chosen })),
  });
  if (key === 'sort')
    return sheet(
      'field.sort',
      filters.sort,
      SORTS.map((sort) => [sort, ctx.t(`field.sort_${sort}`)]),
    );
  if (key === 'status')
    return sheet('field.status_filter', filters.status === 'all' ? '' : filters.status, [
      ['', ctx.t('field.all_statuses')],
      ['quiet', ctx.t(STATUS_TEXTS.quiet)],
      ['direct', ctx.t(STATUS_TEXTS.direct)],
    ]);
  const [title, all] = TITLES[key];
  const listed = options[key].map(({ value, label }) => [value, label] as const);
  return sheet(title, filters[key] ?? '', [['', ctx.t(all)], ...listed]);
}
