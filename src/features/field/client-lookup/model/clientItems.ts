import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { TabChip } from '@/ui/form/FlatChipRow';

import type { FieldServed } from '../../reading/fieldServed';
import type { FieldViewer } from '../../reading/fieldViewer';
import { emptyItem, errorItem, skeletonItem, type StateItem } from '../../reading/stateItem';
import type { DailyReadState } from '../../reading/useDailyRead';
import type { ClientFileReport, ClientSearchAnswer } from '../data/clientReports';
import { type ClientPeriodKey, periodChips } from './clientPeriod';
import {
  clientHeroVM,
  type ClientHeroView,
  clientRowVM,
  type ClientTile,
  monthRows,
  noteRows,
  ordersVM,
  peopleRows,
  type ReportRow,
  summaryTiles,
  visitRows,
} from './clientRows';

export type ClientListItem =
  | StateItem
  | Readonly<
      { key: string } & (
        | { type: 'hero'; vm: ClientHeroView }
        | { type: 'periods'; chips: readonly TabChip<ClientPeriodKey>[] }
        | { type: 'tiles'; tiles: readonly ClientTile[] }
        | { type: 'section' | 'note'; text: string }
        | { type: 'row'; vm: ReportRow; first: boolean; last: boolean }
      )
    >;

const section = (ctx: ViewContext, name: string, key: TextKey): ClientListItem => ({
  type: 'section',
  key: `${name}:title`,
  text: ctx.t(key),
});
const note = (ctx: ViewContext, key: string, text: TextKey): ClientListItem => ({
  type: 'note',
  key,
  text: ctx.t(text),
});
const rows = (vms: readonly ReportRow[]): ClientListItem[] =>
  vms.map((vm, at) => ({ type: 'row', key: vm.key, vm, first: at === 0, last: at === vms.length - 1 }));

interface Search {
  /** What the rows were asked for by. */
  readonly q: string;
  readonly read: DailyReadState<ClientSearchAnswer>;
}

export function searchItems(ctx: ViewContext, { q, read }: Search): ClientListItem[] {
  if (read.state === 'loading') return [skeletonItem('clients:skeleton', 4)];
  if (read.state !== 'ready') return [errorItem('error')];
  const found = rows(read.body.rows.map((row) => clientRowVM(ctx, row)));
  const isSearch = q.trim().length >= 2;
  if (found.length === 0)
    return [
      emptyItem('empty', ctx.t(isSearch ? 'field.client_no_results' : 'field.client_search_title'), {
        icon: 'person',
        body: ctx.t('field.client_no_results_body'),
      }),
    ];
  return isSearch ? found : [section(ctx, 'recent', 'field.client_recent_title'), ...found];
}

interface File {
  readonly served: FieldServed;
  readonly viewer: FieldViewer;
  readonly period: ClientPeriodKey;
  readonly read: DailyReadState<ClientFileReport>;
}

function orderItems(ctx: ViewContext, { orders }: ClientFileReport): ClientListItem[] {
  if (!orders) return [];
  const { tiles, skus, recent, unmatched } = ordersVM(ctx, orders);
  const title = section(ctx, 'orders', 'field.client_orders_title');
  if (unmatched) return [title, { type: 'note', key: 'orders:unmatched', text: unmatched }];
  return [
    title,
    { type: 'tiles', key: 'orders:tiles', tiles },
    ...(skus.length > 0 ? [section(ctx, 'skus', 'field.client_top_products'), ...rows(skus)] : []),
    ...(recent.length > 0 ? [section(ctx, 'recent-orders', 'field.client_recent_orders'), ...rows(recent)] : []),
  ];
}

export function fileItems(ctx: ViewContext, { served, viewer, period, read }: File): ClientListItem[] {
  const periods: ClientListItem = { type: 'periods', key: 'periods', chips: periodChips(ctx, period) };
  if (read.state === 'loading') return [periods, skeletonItem('file:skeleton', 3)];
  if (read.state === 'gone')
    return [
      emptyItem('gone', ctx.t('field.client_gone_title'), { icon: 'person', body: ctx.t('field.client_gone_body') }),
    ];
  if (read.state !== 'ready') return [periods, errorItem('error')];
  const { body } = read;
  const notes = noteRows(ctx, body.visits);
  return [
    { type: 'hero', key: 'hero', vm: clientHeroVM(ctx, body) },
    periods,
    { type: 'tiles', key: 'tiles', tiles: summaryTiles(ctx, body) },
    section(ctx, 'months', 'field.client_months_title'),
    ...rows(monthRows(ctx, body.months)),
    section(ctx, 'notes', 'field.client_notes_title'),
    ...(notes.length > 0 ? rows(notes) : [note(ctx, 'notes:none', 'field.client_no_notes')]),
    section(ctx, 'visits', 'field.client_visits_title'),
    ...(body.visits.length > 0
      ? rows(visitRows(ctx, body.visits, { served }))
      : [note(ctx, 'visits:none', 'field.client_no_visits')]),
    ...(body.visits_truncated ? [note(ctx, 'visits:truncated', 'field.client_truncated')] : []),
    ...(body.people.length > 0
      ? [section(ctx, 'people', 'field.client_people_title'), ...rows(peopleRows(ctx, body.people, { served, viewer }))]
      : []),
    ...orderItems(ctx, body),
  ];
}
