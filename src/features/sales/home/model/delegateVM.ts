import { z } from 'zod';

import { compact, counted, num, pcs, whole } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { pick, run } from '@/core/format/names';
import { targetsApply } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { ratio } from '@/ui/chart/heroVM';
import { items, section } from '@/ui/read/cells/items';
import type { NavRow } from '@/ui/read/cells/NavCell';
import type { RankRow } from '@/ui/read/cells/RankCell';
import type { ReadItem } from '@/ui/read/cells/readItem';

import { metaItem, tilesItem } from '../../itemBuilders';
import type { VendaroSession } from '../../session/vendaroSession';
import { wholePct } from '../../skuRow';
import { alphaSourced, iqdOf, rowSource, shownAchievementPct, sourceView } from '../../targetsV2';
import { DelegateSchema } from '../data/drillSchemas';
import { moneyFigure, rankRows, valueOf, whenText, windowItems } from './plainFigures';

type Delegate = z.output<typeof DelegateSchema>;

export const notInTeamItems = (ctx: ViewContext): ReadItem[] => [
  { type: 'centre', key: 'not_found', icon: 'alert', title: ctx.t('sales.error_not_in_your_team'), body: null },
];

const ofTarget = (ctx: ViewContext, share: number | null) =>
  share === null ? null : ctx.t('sales.pct_of_target', { pct: wholePct(ctx, share) });

function productRows(ctx: ViewContext, { skus }: Delegate, isValue: boolean): RankRow[] {
  return skus.map(({ sku_code: key, name, pieces, pharmacies: count, value: net }) => {
    const pharmacies = counted(ctx, 'sales.pharmacies_count', count);
    const both = pieces !== null && pharmacies && ctx.t('sales.pcs_pharmacies', { pcs: num(ctx, pieces), pharmacies });
    const meta = isValue ? both || pcs(ctx, pieces) : pharmacies;
    return Object.assign(
      { key, rank: null, title: run(name, ctx.lang), meta, target: null },
      valueOf(ctx, isValue, { net, pieces }),
    );
  });
}

const alphaProducts = (ctx: ViewContext, { skus }: Delegate, targetsOn: boolean): RankRow[] =>
  skus.flatMap(({ sku_code: key, name, alpha_pieces: pieces, target_pieces }) => {
    if (pieces === null) return [];
    const meta = targetsOn ? ofTarget(ctx, ratio(Math.max(0, pieces), target_pieces)) : null;
    return {
      key,
      rank: null,
      title: run(name, ctx.lang),
      meta,
      target: null,
      ...valueOf(ctx, false, { net: null, pieces }),
    };
  });

const orderRows = (ctx: ViewContext, { recent_orders }: Delegate, isValue: boolean): NavRow[] =>
  recent_orders.map((order) => ({
    key: order.order_id,
    icon: order.status === 'missed' ? 'x' : 'receipt',
    tone: order.status === 'missed' ? 'red' : 'stone',
    title: run(order.pharmacy?.name, ctx.lang),
    meta: joined(whenText(ctx, order.date), pcs(ctx, order.pieces), isValue && compact(ctx, order.net)),
    meta2: joined(
      ...order.items.slice(0, 3).map(({ name, pieces }) => `${run(name, ctx.lang)} ${pcs(ctx, pieces) ?? ''}`.trim()),
    ),
    target: null,
  }));

interface Options {
  /** The viewer's right. */
  readonly money: boolean;
  readonly mode: VendaroSession['mode'];
  readonly v2: boolean;
}

export function delegateVM(ctx: ViewContext, reply: Delegate, { money, mode, v2 }: Options) {
  const title = pick(reply.name, ctx.lang) || null;
  if (reply.linked === false) {
    const unlinked: ReadItem = {
      type: 'centre',
      key: 'unlinked',
      icon: 'chart',
      title: ctx.t('sales.no_sales_account_linked_yet'),
      body: null,
    };
    return { title, toggle: false, items: [unlinked] };
  }
  const { summary } = reply;
  const [isValue, targetsOn] = [money && mode === 'value', targetsApply(reply.period ?? '')];
  const source = sourceView(ctx, rowSource(reply, { v2, money }));
  const share = v2 ? shownAchievementPct(reply.achievement_pct) : reply.achievement_pct;
  const average = iqdOf(summary.average_order);
  const orders = { key: 'orders', figure: num(ctx, summary.orders), label: ctx.t('sales.orders') };
  const tiles = isValue
    ? [
        {
          key: 'net',
          figure: moneyFigure(ctx, summary.net),
          label: ctx.t('sales.net_sales'),
          unit: ctx.t('sales.m_iqd'),
        },
        orders,
        {
          key: 'avg',
          figure: average === null ? null : whole(ctx, average / 1000),
          label: ctx.t('sales.k_average'),
        },
      ]
    : [
        { key: 'pieces', figure: num(ctx, summary.pieces), label: ctx.t('sales.pieces_sold') },
        orders,
        { key: 'pharmacies', figure: num(ctx, summary.pharmacies), label: ctx.t('sales.pharmacies') },
      ];
  const products = alphaSourced(v2, reply) ? alphaProducts(ctx, reply, targetsOn) : productRows(ctx, reply, isValue);
  const pharmacies = rankRows(ctx, reply.pharmacies, isValue, (each, at) => ({
    key: each.pharmacy_id ?? String(at),
    meta: joined(...each.top_products.map(({ name }) => run(name, ctx.lang))),
  }));
  return {
    title,
    toggle: money,
    items: items(
      metaItem('pct', targetsOn && !source.hidePct && ofTarget(ctx, share)),
      tilesItem('kpis', tiles, 3),
      windowItems(ctx, source, isValue),
      section('products', ctx.t('sales.products'), 'rank', products),
      section('pharmacies', ctx.t('sales.top_pharmacies'), 'rank', pharmacies),
      section('orders', ctx.t('sales.recent_orders'), 'nav', orderRows(ctx, reply, isValue)),
    ),
  };
}
