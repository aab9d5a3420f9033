import { z } from 'zod';

import { compact, counted, num, pcs, pct } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { items, section } from '@/ui/read/cells/items';
import type { NavRow } from '@/ui/read/cells/NavCell';
import type { RankRow } from '@/ui/read/cells/RankCell';

import { tilesItem } from '../../itemBuilders';
import type { SalesLinks } from '../../salesLinks';
import { LateCancellationsSchema, ProductSchema, RegionSchema } from '../data/drillSchemas';
import { moneyFigure, rankRows, sixMonths, whenText } from './plainFigures';

type Product = z.output<typeof ProductSchema>;
type Region = z.output<typeof RegionSchema>;

interface Options {
  /** The viewer may see dinars, and has chosen them. */
  readonly money: boolean;
  readonly links: SalesLinks;
}

function perRows<Entry extends Omit<Product['by_region'][number], 'key'>>(
  ctx: ViewContext,
  entries: readonly Entry[],
  isValue: boolean,
  own: (entry: Entry, at: number) => { key: string; target?: string | null },
) {
  return rankRows(ctx, entries, isValue, (each, at) => ({
    ...own(each, at),
    meta: joined(
      isValue && pcs(ctx, each.pieces),
      counted(ctx, 'sales.orders_count', each.orders),
      whenText(ctx, each.last_order_date),
    ),
  }));
}

const repRowsOf = (ctx: ViewContext, { by_delegate }: Product | Region, { money, links }: Options) =>
  perRows(ctx, by_delegate, money, ({ employee_id: id }, at) => ({ key: id ?? `d${at}`, target: links.rep(id) }));

const drillKpis = (ctx: ViewContext, reply: Product | Region, isValue: boolean, share: string | null = null) =>
  [
    {
      key: 'net',
      figure: isValue ? moneyFigure(ctx, reply.net) : null,
      label: ctx.t(share ? 'sales.net_sales_share' : 'sales.net_sales', { pct: share }),
      unit: ctx.t('sales.m_iqd'),
    },
    { key: 'pieces', figure: num(ctx, reply.pieces), label: ctx.t('sales.pieces_sold') },
    { key: 'pharmacies', figure: num(ctx, reply.pharmacies), label: ctx.t('sales.pharmacies') },
  ].filter(({ figure }) => figure);

export function productVM(ctx: ViewContext, reply: Product, options: Options) {
  const { money, links } = options;
  const regions = perRows(ctx, reply.by_region, money, ({ key }) => ({ key, target: links.region(key) }));
  return {
    title: pick(reply.name, ctx.lang) || null,
    items: items(
      tilesItem('kpis', drillKpis(ctx, reply, money)),
      sixMonths(ctx, reply.trend, money),
      section('by_region', ctx.t('sales.regions'), 'rank', regions),
      section('by_rep', ctx.t('sales.top_reps'), 'rank', repRowsOf(ctx, reply, options)),
    ),
  };
}

export function regionVM(ctx: ViewContext, reply: Region, options: Options) {
  const share = pct(ctx, reply.share_pct, (reply.share_pct ?? 0) < 10 ? 1 : 0);
  const pharmacies = perRows(ctx, reply.by_pharmacy, options.money, ({ pharmacy_id }, at) => ({
    key: pharmacy_id ?? `p${at}`,
  }));
  return {
    title: pick(reply.name, ctx.lang) || null,
    items: items(
      tilesItem('kpis', drillKpis(ctx, reply, options.money, share).slice(0, 2)),
      section('reps', ctx.t('sales.reps'), 'rank', repRowsOf(ctx, reply, options)),
      section('pharmacies', ctx.t('sales.pharmacies'), 'rank', pharmacies),
    ),
  };
}

/** Orders that counted as sold, and were cancelled on a later day. */
export function lateVM(
  ctx: ViewContext,
  reply: z.output<typeof LateCancellationsSchema>,
  { links }: Pick<Options, 'links'>,
) {
  const reps = reply.by_delegate.map(
    ({ employee_id: id, name, count, last_order_date, value_missed }, at): RankRow => ({
      key: id ?? `d${at}`,
      rank: at + 1,
      title: run(name, ctx.lang),
      meta: joined(counted(ctx, 'sales.orders_count', count), whenText(ctx, last_order_date)),
      value: moneyFigure(ctx, value_missed),
      unit: value_missed && ctx.t('sales.m_iqd'),
      target: links.rep(id),
    }),
  );
  const latest = reply.latest.map(({ order_id: key, date, value_missed, delegate, pharmacy }): NavRow => {
    const line = { when: whenText(ctx, date), rep: run(delegate?.name, ctx.lang), amount: compact(ctx, value_missed) };
    const meta = Object.values(line).every(Boolean) ? ctx.t('sales.cancel_line', line) : null;
    return { key, icon: 'x', tone: 'red', title: run(pharmacy?.name, ctx.lang), meta, target: null };
  });
  return {
    title: ctx.t('sales.late_cancellations'),
    items: items(
      tilesItem('kpis', [
        { key: 'count', figure: num(ctx, reply.count), label: ctx.t('sales.sold_then_cancelled') },
        {
          key: 'value',
          figure: moneyFigure(ctx, reply.value_missed),
          unit: ctx.t('sales.m_iqd'),
          label: ctx.t('sales.value_missed'),
        },
      ]),
      section('by_rep', ctx.t('sales.by_rep'), 'rank', reps),
      section('latest', ctx.t('sales.latest'), 'nav', latest),
    ),
  };
}
