import { isolateNumber } from '@/core/format/bidi';
import { monthKey } from '@/core/format/calendarKeys';
import { plain } from '@/core/format/numbers';
import { decimalInput, readDecimal } from '@/core/format/typed';
import { tx, type ViewContext } from '@/core/format/viewContext';

import type { Budget } from './planSchemas';

const MOST = 100_000;

/** Sums are made and compared in these. */
export const cents = (amount: number | null | undefined): number => Math.round((amount ?? 0) * 100);

/** Dollars as somebody typed them; null for what is no amount. */
export function parseAmount(typed: string): number | null {
  // "1.000" is one dollar to some and a thousand to others, and "1,0000" a slip for ten thousand
  const isUnclear = /\.\d{3}$/.test(decimalInput(typed, { places: 3 }));
  const amount = isUnclear ? null : readDecimal(typed, 2);
  return amount !== null && amount >= 1 && amount <= MOST ? amount : null;
}

export const money = (amount: number): string => isolateNumber(`$${plain(amount, cents(amount) % 100 === 0 ? 0 : 2)}`);

export const monthWord = (ctx: ViewContext, month: string): string =>
  tx(ctx, monthKey(Number(month.slice(5, 7)))) ?? month;

export function budgetLine(ctx: ViewContext, budget: Budget | null | undefined, period: string): string {
  const month = monthWord(ctx, period);
  return budget
    ? ctx.t('design.boost_budget_line_month', {
        month,
        remaining: money(budget.remaining),
        total: money(budget.allocated),
      })
    : ctx.t('design.boost_no_budget_month', { month });
}
