/*
 * Writes dinar amounts in millions, with or without the unit.
 */
import { millions, num } from '@/core/format/figures';
import type { Money } from '@/core/format/money';
import type { ViewContext } from '@/core/format/viewContext';

/** The plain screen writes millions with exactly one decimal. */
export const inMillions = (ctx: ViewContext, money: Money | null | undefined): string | null =>
  num(ctx, millions(money), 1);

/**
 * Without a figure the result is null, so the unit never stands alone.
 */
export function withMillions(ctx: ViewContext, money: Money | null | undefined): string | null {
  const figure = inMillions(ctx, money);
  return figure && `${figure} ${ctx.t('sales.m_iqd')}`;
}
