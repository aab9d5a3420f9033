import { useMemo } from 'react';

import { currentPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';

import { type MonthCardView, monthCardVM } from './month-rules/monthCardVM';
import { useMonthRules } from './month-rules/useMonthRules';

/** What Today says of this month's rules. Null until they are there, and for those whom they do not concern. */
export function useMonthRulesCard(ctx: ViewContext): MonthCardView | null {
  const { data } = useMonthRules(currentPeriod(ctx.now));
  return useMemo(() => monthCardVM(ctx, data), [ctx, data]);
}
