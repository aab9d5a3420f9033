import { compact, counted, num, pct } from '@/core/format/figures';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { ratio } from '@/ui/chart/heroVM';
import { items, section } from '@/ui/read/cells/items';
import type { NavRow } from '@/ui/read/cells/NavCell';
import type { ReadItem } from '@/ui/read/cells/readItem';

import { type MaybeTile, tilesItem } from '../../itemBuilders';
import type { SalesLinks } from '../../salesLinks';
import type { VendaroSession } from '../../session/vendaroSession';
import { wholePct } from '../../skuRow';
import type { Summary } from '../../summary';
import { sameDaysItem } from '../../team/sameDays';
import { moneyFigure, rankRows, sixMonths } from './plainFigures';

type Block = NonNullable<Summary['vendaro']>;

export function cmKpis(ctx: ViewContext, block: Block, mode: VendaroSession['mode']): MaybeTile[] {
  const { t } = ctx;
  const orders = { key: 'orders', figure: num(ctx, block.orders) };
  const cancelled = { key: 'cancelled', figure: pct(ctx, block.cancellation_rate, 1) };
  if (mode === 'value') {
    const [gross, avg, amount] = [block.gross, block.average_order, block.missed_value].map((each) =>
      compact(ctx, each),
    );
    return [
      {
        key: 'net',
        figure: moneyFigure(ctx, block.net),
        unit: t('sales.m_iqd'),
        label: t(gross ? 'sales.net_sales_gross' : 'sales.net_sales', { gross }),
      },
      { ...orders, label: t(avg ? 'sales.orders_avg' : 'sales.orders', { avg }) },
      {
        key: 'reps',
        figure: num(ctx, block.active_delegates),
        label: counted(ctx, 'sales.reps_products', block.products) ?? t('sales.reps'),
      },
      { ...cancelled, label: t(amount ? 'sales.cancelled_missed' : 'sales.cancelled_rate', { amount }) },
    ];
  }
  const gross = num(ctx, block.gross_pieces);
  const each = block.orders && block.pieces !== null ? num(ctx, block.pieces / block.orders, 1) : null;
  return [
    {
      key: 'pieces',
      figure: num(ctx, block.pieces),
      label: t(gross ? 'sales.net_pieces_gross' : 'sales.pieces_sold', { gross }),
    },
    { ...orders, label: t(each ? 'sales.orders_pcs_each' : 'sales.orders', { pcs: each }) },
    { key: 'pharmacies', figure: num(ctx, block.pharmacies), label: t('sales.pharmacies_bought') },
    { ...cancelled, label: t('sales.cancelled_rate') },
  ];
}

interface Options {
  readonly mode: VendaroSession['mode'];
  readonly links: SalesLinks;
  readonly noResults: boolean;
  readonly quarter: boolean;
}

const DRILLS = [
  { key: 'late', icon: 'x', tone: 'red', title: 'sales.late_cancellations', link: 'late' },
  { key: 'vendaro_alerts', icon: 'alert', tone: 'amber', title: 'sales.vendaro_alerts', link: 'vendaroAlerts' },
] as const;

/** The whole channel, for those who may see dinars. */
export function cmItems(ctx: ViewContext, block: Block, { mode, links, noResults, quarter }: Options): ReadItem[] {
  if (noResults) {
    const action = { label: ctx.t('sales.clear_filters'), id: 'clear_filters' };
    return [
      {
        type: 'centre',
        key: 'no_results',
        icon: 'chart',
        title: ctx.t('sales.no_orders_match'),
        body: ctx.t('sales.no_orders_match_body'),
        action,
      },
    ];
  }
  const isValue = mode === 'value';
  const ordersOf = ({ orders }: { orders: number | null }) => counted(ctx, 'sales.orders_count', orders);
  const products = rankRows(ctx, block.top_products, isValue, (each, at) => {
    const code = each.key ?? each.sku_code;
    return { key: code ?? String(at), meta: ordersOf(each), target: links.product(code) };
  });
  const reps = rankRows(ctx, block.top_delegates, isValue, (each, at) => ({
    key: each.employee_id ?? `d${at}`,
    meta: ordersOf(each),
    target: links.rep(each.employee_id),
  }));
  const regions = block.top_regions.map((region): NavRow => {
    const [amount, share] = [compact(ctx, region.net), wholePct(ctx, ratio(region.net?.amount, block.net?.amount))];
    const meta = isValue
      ? amount && (share ? ctx.t('sales.pct_of_net_sales', { pct: share, amount }) : amount)
      : ordersOf(region);
    return {
      key: region.key,
      icon: 'box',
      tone: 'blue',
      title: run(region.name, ctx.lang),
      meta,
      target: links.region(region.key),
    };
  });
  const drills = DRILLS.flatMap(({ key, icon, tone, title, link }) =>
    links[link] ? { key, icon, tone, title: ctx.t(title), meta: null, target: links[link] } : [],
  );
  return items(
    tilesItem('kpis', cmKpis(ctx, block, mode), 2),
    sameDaysItem(ctx, block.same_days, quarter),
    sixMonths(ctx, block.trend, isValue),
    section('top_products', ctx.t('sales.top_products'), 'rank', products),
    section('top_reps', ctx.t('sales.top_reps'), 'rank', reps),
    section('regions', ctx.t('sales.regions'), 'nav', regions),
    section('drill', ctx.t('sales.drill_down'), 'nav', drills),
  );
}
