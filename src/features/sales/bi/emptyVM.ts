/*
 * Picks the text for an answer without figures, and the one button that may lead out of it.
 */
import type { ViewContext } from '@/core/format/viewContext';

import type { BiPeriod } from '../period';
import { periodName } from '../periodLabels';

export interface EmptyView {
  readonly title: string;
  readonly body: string | null;
  readonly action: { readonly label: string; readonly id: 'clear' | 'ytd' } | null;
}

export function emptyVM(
  ctx: ViewContext,
  reason: string | null,
  { scope, period }: { scope?: string | null; period: BiPeriod },
): EmptyView {
  // Neither clearing filters nor a longer period would help here, so there is no button.
  if (reason === 'not_linked') return { title: ctx.t('sales.no_sales_account_linked_yet'), body: null, action: null };
  if (reason === 'filters_exclude_all') {
    const action = { label: ctx.t('sales.bi_clear_all'), id: 'clear' } as const;
    return { title: ctx.t('sales.bi_empty_filters'), body: ctx.t('sales.bi_empty_filters_body'), action };
  }
  const title = ctx.t(scope ? 'sales.bi_empty_scope' : 'sales.bi_empty_period', {
    scope,
    period: periodName(ctx, period),
  });
  // The button offers the current year, so a period that is already a year gets neither the advice
  // nor the button.
  if (period.kind === 'year') return { title, body: null, action: null };
  return { title, body: ctx.t('sales.bi_try_longer'), action: { label: ctx.t('sales.bi_show_ytd'), id: 'ytd' } };
}
