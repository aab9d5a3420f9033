import { oneOf } from '@/core/feature/parse';
import { compact, counted, num, pcs } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { agoText } from '@/core/format/when';
import type { TextKey } from '@/core/lang/i18n';
import { items } from '@/ui/read/cells/items';
import type { RankRow } from '@/ui/read/cells/RankCell';
import type { ReadItem, ToneText } from '@/ui/read/cells/readItem';
import type { PillTone } from '@/ui/theme/tones';

import { metaItem } from '../../itemBuilders';
import type { AlertLine, ProductReply, StockLine, StockReply, SupplierGroup } from '../data/stockSchemas';
import { provinceName } from './provinces';

type Supplier = StockLine['supplier'];
type Totals = Omit<SupplierGroup, 'supplier' | 'worst'>;

const ALERT_PILLS = {
  out: ['sales.ship', 'red'],
  low: ['sales.low', 'amber'],
  stranded: ['sales.call', 'stone'],
} as const;
const WORST_PILLS = { ...ALERT_PILLS, out: ['sales.out', 'red'] } as const;
const pillOf = (ctx: ViewContext, [key, tone]: readonly [TextKey, PillTone]): ToneText => ({ text: ctx.t(key), tone });

export const stockRow = (row: Pick<RankRow, 'key' | 'title'> & Partial<RankRow>): RankRow => ({
  rank: null,
  meta: null,
  value: null,
  unit: null,
  target: null,
  ...row,
});

export const decimal = (ctx: ViewContext, x: number | null) => num(ctx, x, Number.isInteger(x) ? 0 : 1);

/** Pieces, over the months that they last. */
export function cover(ctx: ViewContext, { pieces, months_cover }: Pick<StockLine, 'pieces' | 'months_cover'>) {
  const months = decimal(ctx, months_cover);
  const unit = months && ctx.t('sales.bi_n_months', { count: months_cover, replace: { count: months } });
  return { value: pcs(ctx, pieces), unit };
}

export function supplierTitle(ctx: ViewContext, supplier: Supplier): string {
  const [name, province] = [run(supplier?.name, ctx.lang), provinceName(ctx, supplier?.province)];
  return province ? ctx.t('sales.supplier_place', { supplier: name, province }) : name;
}

export const productTitle = (ctx: ViewContext, line: StockLine): string =>
  run(line.sku_name ?? line.name, ctx.lang) || (line.sku_code ?? '');

export const strandedText = (ctx: ViewContext, pieces: number | null) =>
  (pieces ?? 0) > 0 ? counted(ctx, 'sales.alert_stranded_count', pieces) : null;

/** `within` one supplier's page a row is named after its product, elsewhere after its supplier. */
export function alertRow(
  ctx: ViewContext,
  line: AlertLine,
  at: number,
  target: string | null,
  within = false,
): RankRow {
  const { kind, supplier } = line;
  const words = {
    product: productTitle(ctx, line),
    rate: decimal(ctx, line.sells_per_month) ?? '',
    months: decimal(ctx, line.months_cover),
  };
  const place = within ? 'drill' : 'alert';
  const meta = {
    out: ctx.t(`sales.${place}_out`, words),
    low: words.months && ctx.t(`sales.${place}_low`, words),
    stranded: strandedText(ctx, line.stranded_pieces) ?? ctx.t(`sales.${place}_switched_off`, words),
  }[kind];
  const title = within ? words.product : supplierTitle(ctx, supplier);
  return stockRow({
    key: [kind, supplier?.key, line.sku_code, at].join(':'),
    title,
    meta,
    pill: pillOf(ctx, ALERT_PILLS[kind]),
    target,
  });
}

export const groupCountsMeta = (ctx: ViewContext, { out, low, stranded }: Totals) =>
  joined(
    ...(
      [
        ['sales.n_out', out],
        ['sales.n_low', low],
        ['sales.n_call', stranded],
      ] as const
    ).map(([key, count]) => (count ?? 0) > 0 && ctx.t(key, { count: num(ctx, count) })),
  );

export const groupShortageRow = (ctx: ViewContext, group: SupplierGroup, target: string | null): RankRow =>
  stockRow({
    key: `sup:${group.supplier?.key}`,
    title: supplierTitle(ctx, group.supplier),
    meta: groupCountsMeta(ctx, group),
    pill: group.worst && pillOf(ctx, WORST_PILLS[group.worst]),
    target,
  });

export const groupOverstockRow = (
  ctx: ViewContext,
  group: SupplierGroup,
  money: boolean,
  target: string | null,
): RankRow =>
  stockRow({
    key: `sup:${group.supplier?.key}`,
    title: supplierTitle(ctx, group.supplier),
    meta: joined(counted(ctx, 'sales.products_count', group.items), money && compact(ctx, group.value)),
    value: pcs(ctx, group.pieces),
    target,
  });

export function productRowMeta(ctx: ViewContext, row: ProductReply['rows'][number]): string | null {
  const words = {
    province: provinceName(ctx, row.supplier?.province),
    rate: decimal(ctx, row.sells_per_month),
    when: agoText(ctx, row.reported_at),
  };
  if (Object.values(words).every(Boolean)) return ctx.t('sales.supplier_row_meta', words);
  return joined(words.province, words.rate && ctx.t('sales.sells_rate_a_month', words));
}

/** A list under the age of its figures, which `head` precedes; only a card when the channel has never reported. */
export function aged(
  ctx: ViewContext,
  { state, vendaro_as_of, alpha_as_of }: StockReply['data_age'],
  list: () => ReadItem[],
  head: readonly ReadItem[] = [],
): ReadItem[] {
  if (state === 'never') {
    return [
      {
        type: 'centre',
        key: 'never',
        icon: 'clock',
        title: ctx.t('sales.stock_never_title'),
        body: ctx.t('sales.stock_never_body'),
      },
    ];
  }
  const [when, erp] = [agoText(ctx, vendaro_as_of), agoText(ctx, alpha_as_of)];
  const late = oneOf(state, ['delayed', 'stale'] as const);
  return items(
    head,
    metaItem(
      'fresh',
      joined(when && ctx.t('sales.vendaro_updated', { when }), erp && ctx.t('sales.alpha_updated', { when: erp })),
    ),
    when && late ? { type: 'alert', key: 'age', text: ctx.t(`sales.stock_${late}`, { when }) } : null,
    list(),
  );
}
