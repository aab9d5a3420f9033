import { millionsText } from '@/core/format/figures';
import type { Money } from '@/core/format/money';
import type { ViewContext } from '@/core/format/viewContext';

/** "5.3 M" */
export function shortMillions(ctx: ViewContext, money: Money | null): string | null {
  const value = millionsText(ctx, money);
  return value && `${value} ${ctx.t('sales.bi_m_short')}`;
}
