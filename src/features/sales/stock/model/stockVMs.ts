import { z } from 'zod';

import { compact, counted, num, pcs } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { Money } from '@/core/format/money';
import { pick, run } from '@/core/format/names';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import { items, section } from '@/ui/read/cells/items';
import type { ReadItem } from '@/ui/read/cells/readItem';

import { metaItem, tilesItem } from '../../itemBuilders';
import type { StockViewName } from '../../links';
import type { SalesLinks } from '../../salesLinks';
import { type ProductReply, type StockReply, SupplierStockSupplierSchema } from '../data/stockSchemas';
import {
  aged,
  alertRow,
  cover,
  groupCountsMeta,
  groupOverstockRow,
  groupShortageRow,
  productRowMeta,
  productTitle,
  stockRow,
  strandedText,
  supplierTitle,
} from './stockRows';

export const OVERSTOCK_COVER_MONTHS = 6;
export const OVERSTOCK_MIN_VALUE: Money = { amount: 3_000_000, currency: 'IQD' };

interface Options {
  /** The viewer's right. */
  readonly money: boolean;
  readonly links: SalesLinks;
}

const rule = (key: string, text: string | null | false): ReadItem | null => (text ? { type: 'rule', key, text } : null);

function topupItem(ctx: ViewContext, { topup }: StockReply, money: boolean): ReadItem | null {
  if (!topup) return null;
  if (!topup.pieces) return { type: 'note', key: 'topup', icon: 'alert', text: ctx.t('sales.nothing_to_top_up') };
  const amount = money ? compact(ctx, topup.value) : null;
  const [value, suppliers] = [
    amount && ctx.t('sales.value_amount', { amount }),
    counted(ctx, 'sales.suppliers_out_of_what_we_hold', topup.suppliers),
  ];
  const head = { meta: ctx.t('sales.top_up_ship_now'), figure: num(ctx, topup.pieces) ?? '', unit: ctx.t('sales.pcs') };
  return {
    type: 'card',
    key: 'topup',
    card: { ...head, pct: null, fill: null, marker: null, legend: (value ?? suppliers) ? [value, suppliers] : null },
  };
}

const KPIS = ['units_at_suppliers', 'suppliers_covered', 'out', 'low', 'stranded_units', 'our_sellable_units'] as const;

function alertItems(ctx: ViewContext, reply: StockReply, { links }: Options): ReadItem[] {
  const { brand_id, province, suppliers, alerts } = reply;
  const rows = suppliers
    ? suppliers.map((group) =>
        groupShortageRow(ctx, group, links.supplierDrill(group.supplier?.key, brand_id, province, 'shortage')),
      )
    : alerts.map((line, at) => alertRow(ctx, line, at, links.supplierProduct(line.sku_code, brand_id, province)));
  const count = suppliers && counted(ctx, 'sales.suppliers_count', reply.suppliers_total ?? rows.length);
  const total = suppliers ? 0 : (reply.alerts_total ?? 0);
  return items(
    { type: 'section', key: 'alerts:h', title: ctx.t('sales.alerts'), link: null },
    rows.length > 0 ? metaItem('alerts:count', count) : metaItem('alerts:none', ctx.t('sales.no_supplier_alerts')),
    section('alerts', null, 'rank', rows),
    rule(
      'capped',
      total > rows.length && counted(ctx, 'sales.alerts_shown_of_total', total, { shown: num(ctx, rows.length) }),
    ),
  );
}

function shortageItems(ctx: ViewContext, reply: StockReply, options: Options): ReadItem[] {
  const { brand_id, province, kpis } = reply;
  const products = reply.by_product.map((product, at) =>
    stockRow({
      key: `${product.sku_code ?? 'x'}:${at}`,
      title: run(product.name, ctx.lang),
      meta: ctx.t('sales.out_at_low_at', { out: num(ctx, product.out_at ?? 0), low: num(ctx, product.low_at ?? 0) }),
      ...cover(ctx, product),
      target: options.links.supplierProduct(product.sku_code, brand_id, province),
    }),
  );
  return items(
    topupItem(ctx, reply, options.money),
    tilesItem(
      'kpis',
      KPIS.map((key) => ({ key, figure: num(ctx, kpis?.[key]), label: ctx.t(`sales.${key}`) })),
      2,
    ),
    rule(
      'analysis',
      (kpis?.under_analysis_units ?? 0) > 0 && counted(ctx, 'sales.under_analysis_count', kpis?.under_analysis_units),
    ),
    alertItems(ctx, reply, options),
    section('products', ctx.t('sales.by_product'), 'rank', products),
    rule('cover', products.length > 0 && ctx.t('sales.months_cover_note')),
  );
}

type Overstocked = Pick<StockReply, 'overstock' | 'brand_id' | 'province'>;

const overstockRows = (
  ctx: ViewContext,
  { overstock, brand_id, province }: Overstocked,
  { money, links }: Options,
  within = false,
) =>
  overstock.map((line, at) =>
    stockRow({
      key: `${line.sku_code ?? 'x'}:${at}`,
      title: within ? productTitle(ctx, line) : supplierTitle(ctx, line.supplier),
      meta: joined(!within && productTitle(ctx, line), money && compact(ctx, line.value)),
      ...cover(ctx, line),
      target: links.supplierProduct(line.sku_code, brand_id, province),
    }),
  );

function overstockItems(ctx: ViewContext, reply: StockReply, options: Options): ReadItem[] {
  const { money, links } = options;
  const rows =
    reply.suppliers?.map((group) =>
      groupOverstockRow(
        ctx,
        group,
        money,
        links.supplierDrill(group.supplier?.key, reply.brand_id, reply.province, 'overstock'),
      ),
    ) ?? overstockRows(ctx, reply, options);
  return items(
    rule(
      'rule',
      money &&
        ctx.t('sales.overstock_rule', {
          months: num(ctx, OVERSTOCK_COVER_MONTHS),
          amount: compact(ctx, OVERSTOCK_MIN_VALUE),
        }),
    ),
    rows.length > 0
      ? { type: 'note', key: 'dont', icon: 'alert', text: ctx.t('sales.dont_ship_overstock') }
      : metaItem('none', ctx.t('sales.no_overstock')),
    section('overstock', ctx.t('sales.overstock'), 'rank', rows),
  );
}

/** The reply's own view, brand and province decide: it may be a step behind what was chosen. */
export const supplierStockVM = (ctx: ViewContext, reply: StockReply, options: Options): ReadItem[] =>
  aged(ctx, reply.data_age, () => (reply.view === 'overstock' ? overstockItems : shortageItems)(ctx, reply, options));

export function supplierProductVM(ctx: ViewContext, reply: ProductReply) {
  const rows = reply.rows.map((row, at) => {
    const stranded = strandedText(ctx, row.stranded_pieces);
    return stockRow({
      key: `${row.supplier?.key}:${at}`,
      title: run(row.supplier?.name, ctx.lang),
      meta: productRowMeta(ctx, row),
      ...cover(ctx, row),
      subPill: stranded ? { text: stranded, tone: 'amber' } : null,
      faded: row.stale,
      fadedA11y: row.stale ? ctx.t('sales.report_old_a11y') : null,
    });
  });
  const list = () =>
    items(
      tilesItem('kpis', [
        {
          key: 'units',
          figure: num(
            ctx,
            sumOf(reply.rows, ({ pieces }) => pieces),
          ),
          label: ctx.t('sales.units_at_suppliers'),
        },
        { key: 'covered', figure: num(ctx, reply.rows_total ?? rows.length), label: ctx.t('sales.suppliers_covered') },
      ]),
      section('suppliers', ctx.t('sales.by_supplier'), 'rank', rows),
      rule('faded', rows.some(({ faded }) => faded) && ctx.t('sales.faded_note')),
      rule('cover', rows.length > 0 && ctx.t('sales.months_cover_note')),
    );
  return { title: pick(reply.name, ctx.lang), items: aged(ctx, reply.data_age, list) };
}

export function supplierDrillVM(
  ctx: ViewContext,
  reply: z.output<typeof SupplierStockSupplierSchema>,
  options: Options & { readonly view: StockViewName },
) {
  const isShortage = (reply.view ?? options.view) === 'shortage';
  const rows = isShortage
    ? reply.alerts.map((line, at) =>
        alertRow(ctx, line, at, options.links.supplierProduct(line.sku_code, reply.brand_id, reply.province), true),
      )
    : overstockRows(ctx, reply, options, true);
  const counts = isShortage
    ? groupCountsMeta(ctx, reply)
    : joined(
        counted(ctx, 'sales.products_count', reply.items),
        pcs(ctx, reply.pieces),
        options.money && compact(ctx, reply.value),
      );
  const hasRows = rows.length > 0;
  const head = items(metaItem('counts', counts), metaItem('hint', hasRows && ctx.t('sales.supplier_drill_hint')));
  const none = ctx.t(isShortage ? 'sales.no_supplier_alerts' : 'sales.no_overstock');
  const list = () =>
    items(
      metaItem('none', !hasRows && none),
      section('rows', ctx.t(isShortage ? 'sales.alerts' : 'sales.overstock'), 'rank', rows),
    );
  return { title: supplierTitle(ctx, reply.supplier), items: aged(ctx, reply.data_age, list, head) };
}
