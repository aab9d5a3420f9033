import { compactNum, millionsText, mValue, whole } from '@/core/format/figures';
import type { Money } from '@/core/format/money';
import type { ViewContext } from '@/core/format/viewContext';

/**
 * The one fork between millions of dinars and pieces. `isMoney` is decided once for a list: the viewer chose value, and
 * some row has an amount. `weight` is for sorting and for bars.
 */
export function figureOf(
  ctx: ViewContext,
  isMoney: boolean,
  net: Money | null | undefined,
  pieces: number | null | undefined,
) {
  if (!isMoney) {
    const unit = ctx.t('sales.pcs');
    return { value: compactNum(ctx, pieces), exact: whole(ctx, pieces), unit, longUnit: unit, weight: pieces ?? null };
  }
  const value = millionsText(ctx, net);
  return { value, exact: value, unit: ctx.t('sales.bi_m_short'), longUnit: ctx.t('sales.m_iqd'), weight: mValue(net) };
}

/** "5.3M IQD" */
export function moneyLine(ctx: ViewContext, money: Money | null | undefined): string | null {
  const value = millionsText(ctx, money);
  return value && ctx.t('sales.bi_value_m', { value });
}

/** Turns shares into lengths: the largest is a full bar. Without one above zero there are no bars. */
export function scale<Row extends { readonly fill: number | null }>(rows: readonly Row[]): Row[] {
  const top = rows.reduce((most, { fill }) => Math.max(most, fill ?? 0), 0);
  return rows.map((row) => ({
    ...row,
    fill: row.fill === null || top === 0 ? null : (100 * Math.max(0, row.fill)) / top,
  }));
}
